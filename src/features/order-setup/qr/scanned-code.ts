/** Whether a code may be opened: a web address that holds the host of the brand's links, if only in its query. */
export function isBrandAddress(text: string, linkHost: string) {
  if (!linkHost || !text.includes(linkHost)) return false;
  try {
    return ['http:', 'https:'].includes(new URL(text).protocol);
  } catch {
    return false;
  }
}
