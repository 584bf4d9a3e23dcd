import { settings } from '@/platform/settings';
import type { Link, Links } from './contract';

/** A text as a web address on the host of the brand's links, or on one below it. */
export function brandAddress(text: string, linkHost: string): URL | null {
  if (!linkHost) return null;
  try {
    const address = new URL(text);
    const isOurs = address.hostname === linkHost || address.hostname.endsWith(`.${linkHost}`);
    return isOurs && /^https?:$/.test(address.protocol) ? address : null;
  } catch {
    return null;
  }
}

/** Whether this is one of the links that the app takes: the codes on the brand's tables. */
export const isQrOrderLink = (url: string, linkHost: string) =>
  brandAddress(url, linkHost)?.pathname.startsWith('/code') ?? false;

/** An iPhone or a browser would show the app's own link as a web page: it goes straight to those who listen. */
export function keepingOwnLinks(device: Links): Links {
  const listeners = new Set<(link: Link) => void>();
  return {
    ...device,
    onLink(listener) {
      listeners.add(listener);
      const stop = device.onLink(listener);
      return () => {
        listeners.delete(listener);
        stop();
      };
    },
    async open(url) {
      if (!isQrOrderLink(url, settings?.LINK_HOST)) return device.open(url);
      for (const listener of [...listeners]) listener({ url });
    },
  };
}
