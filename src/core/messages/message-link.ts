import { links } from '@/platform/links';

/** Web pages, mail, calls and the app itself; never a script, a file or another app's inner parts. */
const safe = /^(https?|mailto|tel|korvani):/i;

const isSafeLink = (link: string) => safe.test(link);

/** Opens a message's link where the device can; `onAnswer` is called first, whatever the device says. */
export async function openMessageLink(link: string, onAnswer: () => void) {
  const canOpen = isSafeLink(link) && (await links.canOpen(link).catch(() => false));
  onAnswer();
  if (canOpen) await links.open(link).catch(() => {});
}
