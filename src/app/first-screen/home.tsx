import { type RefObject, useRef } from 'react';
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { NoConnection } from '@/app/notices/no-connection';
import { isGiftDue } from '@/app/start/onboarding';
import type { StartState } from '@/app/start/state';
import type { StartProps } from '@/core/navigation/scenes';
import { setShowMenu } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import type { Dispatch } from '@/core/state/store';
import { isExactlyTrue, themed, themeImage } from '@/core/theme';
import { Picture } from '@/ui/picture';
import { DeepLinkHandler, parts } from './parts';
import { useFirstScreenStands } from './standing';

type Props = {
  start: StartState;
  /** What the scene was opened with. */
  scene: StartProps;
  navigateToMenu: (later?: unknown) => void;
  retry: () => void;
  closeGift: () => void;
};

/** The app's home with all that lies over it, or "No connection" where the start has failed. */
export function Home({ retry, ...rest }: Props) {
  const inner = useRef<View>(null);
  return (
    <View style={themed('container_bg', styles.home)}>
      <View ref={inner} style={styles.inner}>
        {rest.start.stage === 'failed' ? <NoConnection onRetry={retry} /> : <Layers parentRef={inner} {...rest} />}
      </View>
    </View>
  );
}

type LayersProps = Omit<Props, 'retry'> & { parentRef: RefObject<View | null> };

function Layers({ start, scene, navigateToMenu, closeGift, parentRef }: LayersProps) {
  const { WelcomeGiftModal, ProductGroupModal, ItemAdded, StoreInfoModal } = parts;
  const company = useSelector((state: AppState) => state.company);
  const inKiosk = useSelector((state: AppState) => state.kioskMode.enabled === true);
  const gift = start.unlockedPromotion;
  const hasGift = useSelector((state: AppState) => isGiftDue(gift, state));
  const isSettled = useFirstScreenStands();
  const home = {
    company,
    alerts: start.alerts,
    route: scene.route ?? null,
    props: scene.props ?? null,
  };
  return (
    <>
      <MenuBackground />
      {isExactlyTrue('menu,show_tab_menu') ? (
        <Tabs {...home} parentRef={parentRef} />
      ) : (
        <WelcomeAndMenu {...home} navigateToMenu={navigateToMenu} />
      )}
      {hasGift && gift !== null && <WelcomeGiftModal company={company} promotion_id={gift} closeModal={closeGift} />}
      {isSettled && <ProductGroupModal />}
      {isSettled && <ItemAdded />}
      {isSettled && <StoreInfoModal />}
      {isSettled && company && !inKiosk && (
        <DeepLinkHandler
          company={company}
          deepLink={scene.deepLink ?? null}
          alreadyCheckedInitialLink={scene.alreadyCheckedInitialLink ?? false}
        />
      )}
    </>
  );
}

type HomeProps = Omit<React.ComponentProps<typeof parts.ProductTypes>, 'onClose'>;

function Tabs(props: HomeProps & { parentRef: RefObject<View | null> }) {
  const user = useSelector((state: AppState) => state.user);
  return <parts.TabsLayout {...props} user={user} />;
}

function WelcomeAndMenu({ navigateToMenu, ...home }: HomeProps & Pick<Props, 'navigateToMenu'>) {
  const dispatch = useDispatch<Dispatch>();
  const isSettled = useFirstScreenStands();
  const isWanted = useSelector((state: AppState) => state.showMenu);
  return (
    <>
      <parts.Welcome company={home.company} alerts={home.alerts} navigateToMenu={navigateToMenu} />
      {(isSettled || isWanted) && <parts.ProductTypes {...home} onClose={() => dispatch(setShowMenu(false))} />}
    </>
  );
}

/** The theme's picture behind everything. On Android it begins under the status bar. */
function MenuBackground() {
  const { height } = useWindowDimensions();
  const picture = isExactlyTrue('branding_images,menu_background') && themeImage('menu_background');
  if (!picture) return null;
  const place = Platform.OS === 'android' ? { top: -20, height: height + 20 } : { top: 0, height };
  return (
    <View style={themed('menu,background,container', styles.background)}>
      <Picture source={picture} style={[styles.picture, place, themed('menu,background,image')]} />
    </View>
  );
}

const styles = StyleSheet.create({
  home: { flex: 1, backgroundColor: '#F8F2E8' },
  inner: { flex: 1 },
  background: { ...StyleSheet.absoluteFill },
  picture: { position: 'absolute', left: 0, width: '100%' },
});
