import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { Lifetime } from '@/core/lifetime/lifetime';
import { navigation } from '@/core/navigation';
import type { StartProps } from '@/core/navigation/scenes';
import { whenInterruptible } from '@/core/session/under-way';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { links } from '@/platform/links';
import { settings } from '@/platform/settings';
import { isQrOrderLink, landingOf, readQrOrderLink } from './qr-order-link';

type Props = {
  /** What a link that arrived while the app ran left for its restart. */
  deepLink?: StartProps['deepLink'] | null;
  alreadyCheckedInitialLink?: boolean;
};

function acceptedLanding(url: string) {
  if (!isQrOrderLink(url, settings.LINK_HOST)) return null;
  try {
    return landingOf(readQrOrderLink(url), store.getState().sites);
  } catch (cause) {
    console.error("An order link can't be read", cause);
    return null;
  }
}

/** Opens the landing of a QR order link. A live one starts the app again first, so that it finds a fresh home. */
export function handleLink(url: string, live: boolean) {
  const landing = acceptedLanding(url);
  if (!landing) return;
  if (!live) return navigation.open('qrLanding', landing);
  whenInterruptible(() =>
    navigation.restart({ deepLink: { type: 'qrCode', props: landing }, alreadyCheckedInitialLink: true }),
  );
}

function checkforDeepLinks(alreadyCheckedInitialLink: boolean) {
  const life = new Lifetime();
  life.add(links.onLink(({ url }) => url && handleLink(url, true)));
  if (!alreadyCheckedInitialLink)
    links.getInitialLink().then(
      (link) => link?.url && !life.ended && handleLink(link.url, false),
      () => {},
    );
  return () => life.end();
}

const actionLink = ({ type, props }: NonNullable<StartProps['deepLink']>) => {
  if (type === 'qrCode') navigation.open('qrLanding', props);
};

/** Takes the links that start an order at a table. It waits until the loader first hides, and draws nothing. */
export function DeepLinkHandler({ deepLink = null, alreadyCheckedInitialLink = false }: Props) {
  const free = useSelector(({ loader }: AppState) => !loader.show);
  const [started, setStarted] = useState(free);
  const acted = useRef(false);
  if (free && !started) setStarted(true);

  useEffect(() => (started ? checkforDeepLinks(alreadyCheckedInitialLink) : undefined), [started]);

  useEffect(() => {
    if (!free || !deepLink || acted.current) return;
    acted.current = true;
    actionLink(deepLink);
  }, [free, deepLink]);

  return null;
}
