import { findById, hasId } from '@/core/model/id';
import { type Site, siteById } from '@/core/model/site';
import type { QrLandingProps } from '@/core/navigation/scenes';

/** What a QR code on a table says: where the order is from, and answers to what its order type asks. */
export type QrOrderLink = Record<string, string>;

const needed = ['data', 'site_id', 'order_type_id', 'description'];

/**
 * Reads the link's query. It is decoded before it is cut, and as a whole address is: an escaped "&" or "+"
 * stays as it is written. Throws where the link can't be read.
 */
export function readQrOrderLink(url: string): QrOrderLink {
  const query = url.split('?')[1];
  if (query === undefined) throw new Error('The link has no query');
  const pairs = decodeURI(query)
    .split('&')
    .map((pair) => pair.split('='));
  if (pairs.some(({ length }) => length !== 2)) throw new Error('The link has a pair that is not key=value');
  const link: QrOrderLink = Object.fromEntries(pairs);
  const missing = needed.filter((key) => !Object.hasOwn(link, key));
  if (missing.length > 0) throw new Error(`The link lacks ${missing.join(', ')}`);
  return link;
}

/** The prefilled answers, "5-12,6-yes". One without a value spoils them all. */
export function readEntries(data: string): QrLandingProps['data'] {
  const entries = data.split(',').map((entry) => entry.split('-'));
  return entries.some(({ length }) => length < 2) ? [] : entries.map(([id, value]) => ({ id, value }));
}

/** The landing for a link that fits the sites, or null. Throws where the order type has no list of inputs. */
export function landingOf(link: QrOrderLink, sites: Site[]): QrLandingProps | null {
  const orderType = findById(siteById(sites, link.site_id)?.order_types, link.order_type_id);
  if (!orderType) return null;
  if (!orderType.data) throw new Error('The order type of the link asks for nothing');
  const data = readEntries(link.data);
  const ids = data.map(({ id }) => id);
  if (!orderType.data.some(({ id }) => hasId(ids, id))) return null;
  return {
    image: link.image ?? '',
    description: link.description.replaceAll('+', ' '),
    site_id: link.site_id,
    orderTypeId: link.order_type_id,
    data,
  };
}
