import { type ComponentType, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { MessagePrompt } from '@/app/first-screen/prompts';
import type { Route, Stacked } from '@/core/navigation/routes';
import { isLightbox } from '@/core/navigation/scenes';
import { onBack } from '@/platform/back';
import { CrashBoundary } from '@/ui/crash-boundary';
import { InView, useInView } from '@/ui/in-view';
import { useNewest } from '@/ui/newest';
import { memo } from '@/ui/redraw';
import type { RouterProps } from './contract';

/** A scene of the stack with the lightboxes over it. Only the last one of the stack in front is in view. */
export function StackedScenes({ scene, over, isInFront, scenes }: Stacked & RouterProps & { isInFront: boolean }) {
  return [scene, ...over].map((route, position) => {
    const isTop = isInFront && position === over.length;
    return (
      <View key={route.key} aria-hidden={!isTop} style={position === 0 ? styles.scene : styles.lightbox}>
        <InView when={isTop}>
          <Scene route={route} scenes={scenes} />
        </InView>
      </View>
    );
  });
}

/** In place of a sheet that has crashed. What lies beneath it goes on, with the order. */
const apology = {
  title: 'Oops! \u{1F62C}',
  body: 'Sorry for any inconvenience, but something went wrong. We have been alerted of the issue.',
};

const Scene = memo(function Scene({ route, scenes }: RouterProps & { route: Route }) {
  const Screen = scenes[route.name] as ComponentType<Pick<Route, 'close'>>;
  return (
    <CrashBoundary
      fatal={!isLightbox(route.name)}
      fallback={isLightbox(route.name) && <MessagePrompt message={apology} onClose={() => route.close()} />}
    >
      {route.name !== 'auth' && <LeftByBack route={route} />}
      <Screen {...route.params} close={route.close} />
    </CrashBoundary>
  );
});

/** In a layout effect, so that what the screen itself says of Back comes later, and is asked first. */
function LeftByBack({ route }: { route: Route }) {
  const inView = useNewest(useInView());
  useLayoutEffect(() => {
    const leave = () => {
      route.close();
      return true;
    };
    return onBack(leave, () => inView.current);
  }, [route, inView]);
  return null;
}

const styles = StyleSheet.create({
  // What a screen lifts above its own content stays beneath the lightboxes.
  scene: { ...StyleSheet.absoluteFill, zIndex: 0 },
  lightbox: { ...StyleSheet.absoluteFill, zIndex: 1 },
});
