import { useEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { StartFailed } from '@/app/notices/no-network';
import { isGiftDue } from '@/app/start/onboarding';
import type { StartState } from '@/app/start/state';
import { Lifetime } from '@/core/lifetime/lifetime';
import { followOpenedMessage } from '@/core/messages/follow-message';
import { navigation } from '@/core/navigation';
import { opening } from '@/core/navigation/opening';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { isExactlyTrue, themed, themeImage } from '@/core/theme';
import { Welcome } from '@/features/home/welcome/welcome';
import { AskInView } from '@/ui/ask-in-view';
import { CrashBoundary } from '@/ui/crash-boundary';
import { InView } from '@/ui/in-view';
import { colours } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { useWindowDimensions } from '@/ui/window';
import { DeepLinkHandler, ProductTypes, TabsLayout } from './loaded-later';
import { useFirstScreenSettled } from './settled';

type Props = {
  start: StartState;
  navigateToMenu: (later?: unknown) => void;
  retry: () => void;
  closeGift: () => void;
};

/** The app's home with all that lies over it, or "No connection" where the start has failed. */
export function Home({ retry, ...rest }: Props) {
  return (
    <View style={themed('container_bg', styles.home)}>
      {rest.start.stage === 'failed' ? <StartFailed onRetry={retry} /> : <Layers {...rest} />}
    </View>
  );
}

function Layers({ start, navigateToMenu, closeGift }: Omit<Props, 'retry'>) {
  const isKiosk = useSelector(inKiosk);
  const gift = start.unlockedPromotion;
  const hasGift = useSelector((state: AppState) => isGiftDue(gift, state));
  const isSettled = useFirstScreenSettled();
  useOpenedMessage();
  return (
    <>
      <MenuBackground />
      {isExactlyTrue('menu,show_tab_menu') ? <TabsLayout /> : <WelcomeAndMenu navigateToMenu={navigateToMenu} />}
      {hasGift && gift !== null && (
        <AskInView ask={() => navigation.ask('welcomeGift', { promotion_id: gift }).then(closeGift)} />
      )}
      {isSettled && !isKiosk && <DeepLinkHandler />}
    </>
  );
}

/** Both homes go where a tapped message leads, also before a store was chosen. */
function useOpenedMessage() {
  const message = useSyncExternalStore(opening.message.subscribe, opening.message.get);
  useEffect(() => {
    const life = new Lifetime();
    if (message) void followOpenedMessage(message, life);
    return () => life.end();
  }, [message]);
}

function WelcomeAndMenu({ navigateToMenu }: Pick<Props, 'navigateToMenu'>) {
  const isSettled = useFirstScreenSettled();
  const isWanted = useSelector((state: AppState) => state.showMenu);
  return (
    <>
      <View aria-hidden={isWanted} style={styles.welcome}>
        <InView when={!isWanted}>
          <Welcome navigateToMenu={navigateToMenu} />
        </InView>
      </View>
      {(isSettled || isWanted) && (
        <CrashBoundary fatal={isWanted}>
          <ProductTypes />
        </CrashBoundary>
      )}
    </>
  );
}

/** The theme's picture behind everything. */
function MenuBackground() {
  const { height } = useWindowDimensions();
  const picture = isExactlyTrue('branding_images,menu_background') && themeImage('menu_background');
  if (!picture) return null;
  return (
    <View style={themed('menu,background,container', styles.background)}>
      <Picture source={picture} style={[styles.picture, { height }, themed('menu,background,image')]} />
    </View>
  );
}

const styles = StyleSheet.create({
  home: { flex: 1, backgroundColor: colours.ground },
  welcome: { flex: 1 },
  background: { ...StyleSheet.absoluteFill },
  picture: { position: 'absolute', top: 0, left: 0, width: '100%' },
});
