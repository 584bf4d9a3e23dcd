import { useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import type { SceneProps } from '@/core/navigation/scenes';
import { refreshCustomer } from '@/core/session/customer';
import { store } from '@/core/state/store';
import { WebView } from '@/platform/web-view';
import { colours } from '@/ui/look';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Spinner } from '@/ui/spinner';

/** Some of the ways to sign in at Strava turn a web view down that says what it is. */
const userAgent =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_3 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.2 Mobile/15E148 Safari/604.1';

const withoutZoom = `document.head.appendChild(Object.assign(document.createElement('meta'), {
  name: 'viewport',
  content: 'initial-scale=1, maximum-scale=1, user-scalable=0',
})); true;`;

/** Links the customer's account to Strava, on the page that the backend names. */
export function StravaModal({ close }: SceneProps<'strava'>) {
  // A refreshed record may name a new page; the one that was begun stays.
  const [uri] = useState(() => (store.getState().user || undefined)?.strava?.url);
  const [isLoading, setLoading] = useState(true);
  const sheet = useRef<SheetHandle>(null);

  const onNavigationStateChange = async (address: string) => {
    const isComplete = address.indexOf('/strava/complete') > 0;
    if (isComplete) await refreshCustomer();
    if (isComplete || address.indexOf('/strava/error') > 0) sheet.current?.close();
  };

  return (
    <Sheet ref={sheet} label="Link Your Strava" closeButton tall={Boolean(uri)} onClosed={() => close()}>
      {uri ? (
        <View style={styles.page}>
          <WebView
            uri={uri}
            label="Strava"
            scrolls
            userAgent={userAgent}
            script={Platform.OS === 'android' ? withoutZoom : undefined}
            onNavigation={onNavigationStateChange}
            onLoading={setLoading}
          />
          {isLoading && (
            <View role="progressbar" aria-label="Loading" style={styles.waiting}>
              <Spinner size={36} color={colours.inkFaint} />
            </View>
          )}
        </View>
      ) : (
        <>
          <Sheet.Title>Link Your Strava</Sheet.Title>
          <Sheet.Message>Strava can't be linked right now. Please try again later.</Sheet.Message>
        </>
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  // Below the close button.
  page: { flex: 1, marginTop: 64 },
  waiting: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
