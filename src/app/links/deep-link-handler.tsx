import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { Lifetime } from '@/core/lifetime/lifetime';
import { whenInterruptible } from '@/core/lifetime/under-way';
import { navigation } from '@/core/navigation';
import { opening } from '@/core/navigation/opening';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { links } from '@/platform/links';
import { isQrOrderLink } from '@/platform/links/own-links';
import { settings } from '@/platform/settings';
import { landingOf, readQrOrderLink } from './qr-order-link';

function acceptedLanding(url: string) {
  if (!isQrOrderLink(url, settings.LINK_HOST)) return null;
  try {
    return landingOf(readQrOrderLink(url), store.getState().sites);
  } catch (cause) {
    console.error("An order link can't be read", cause);
    return null;
  }
}

/** A link that arrives while the app runs starts it again, so that its landing finds a fresh home. */
function handleLink(url: string) {
  const landing = acceptedLanding(url);
  if (!landing) return;
  whenInterruptible(() => {
    opening.deepLink = landing;
    navigation.restart();
  });
}

/** Opens the landing of the link that opened the app, once. */
async function actionLink(life: Lifetime) {
  const first = opening.alreadyCheckedInitialLink ? null : await links.getInitialLink().catch(() => null);
  if (life.ended) return;
  const landing = opening.deepLink ?? (first?.url ? acceptedLanding(first.url) : null);
  opening.alreadyCheckedInitialLink = true;
  opening.deepLink = null;
  if (landing) navigation.open('qrLanding', landing);
}

function checkforDeepLinks() {
  const life = new Lifetime();
  life.add(links.onLink(({ url }) => url && handleLink(url)));
  void actionLink(life);
  return () => life.end();
}

/** Takes the links that start an order at a table. It waits until the loader first hides, and draws nothing. */
export function DeepLinkHandler() {
  const free = useSelector(({ loader }: AppState) => !loader.show);
  const [started, setStarted] = useState(free);
  if (free && !started) setStarted(true);
  useEffect(() => (started ? checkforDeepLinks() : undefined), [started]);
  return null;
}
