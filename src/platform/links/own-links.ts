import { settings } from '@/platform/settings';
import type { Link, Links } from './contract';

/** Whether this is one of the links that the app takes: the codes on the brand's tables. */
export function isQrOrderLink(url: string, linkHost: string) {
  if (!linkHost) return false;
  try {
    const { hostname, pathname } = new URL(url);
    return (hostname === linkHost || hostname.endsWith(`.${linkHost}`)) && pathname.startsWith('/code');
  } catch {
    return false;
  }
}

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
