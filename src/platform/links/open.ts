import { links } from '.';

/** Hands an address to the device where something opens it; otherwise nothing happens. */
export async function openWherePossible(url: string) {
  try {
    if (await links.canOpen(url)) await links.open(url);
  } catch (cause) {
    console.warn('An address could not be opened', cause);
  }
}
