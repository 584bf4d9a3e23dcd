import { api } from '@/core/backend';

let ahead: ReturnType<typeof api.fetchCompany> | null = null;

/** Asks for the brand's record before anything is drawn; the first run of the start then has it sooner. */
export const askForCompany = () => {
  ahead = api.fetchCompany();
};

export function companyReply() {
  const reply = ahead ?? api.fetchCompany();
  ahead = null;
  return reply;
}
