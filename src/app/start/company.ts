import { api } from '@/core/backend';

let ahead: { askedAt: number; reply: ReturnType<typeof api.fetchCompany> } | null = null;

/** Asks for the brand's record before anything is drawn; the first run of the start then has it sooner. */
export const askForCompany = () => {
  ahead = { askedAt: Date.now(), reply: api.fetchCompany() };
};

export async function companyReply() {
  const early = ahead;
  ahead = null;
  // Android also starts the code for a message, hours before a person comes, and maybe without a connection.
  const reply = early && Date.now() - early.askedAt < 60_000 ? await early.reply : 'REQUEST_FAILED';
  return reply === 'REQUEST_FAILED' ? api.fetchCompany() : reply;
}
