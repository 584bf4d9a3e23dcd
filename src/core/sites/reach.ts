import { positionOf } from '@/core/model/distance';
import { fullAddress, type Site } from '@/core/model/site';
import { openDirections } from '@/platform/directions';
import { links } from '@/platform/links';

/** An Australian number as it is dialled there, without its first five spaces. */
function dialledNumber(phone: string) {
  const groups = phone.replace('+61', '0').split(' ');
  return [groups.slice(0, 6).join(''), ...groups.slice(6)].join(' ');
}

export const dial = (number: string) =>
  links.open(`tel:${encodeURI(number)}`).catch((cause) => console.warn("The dialler can't be started", cause));

export const callSite = ({ phone = '' }: Pick<Site, 'phone'>) => dial(dialledNumber(phone));

export const showWayTo = (site: Site) =>
  openDirections({ address: fullAddress(site), ...positionOf(site) }).catch((cause) =>
    console.warn("The map app can't be opened", cause),
  );
