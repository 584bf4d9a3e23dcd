import {
  CommonActions,
  createNavigationContainerRef,
  DefaultTheme,
  NavigationContainer,
} from '@react-navigation/native';
import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { type ComponentType, useMemo } from 'react';
import { CrashBoundary } from '@/app/crashes/crash-boundary';
import { connectRouter } from '@/core/navigation';
import { isLightbox, type SceneKey } from '@/core/navigation/scenes';
import { hasBackSwipe } from './back-swipe';
import type { RouterProps } from './contract';
import { type Route, routerOver } from './stack';

type Params = Partial<Record<SceneKey, object>>;

const Stack = createNativeStackNavigator<Params>();
const container = createNavigationContainerRef<Params>();

const asScene = (Screen: ComponentType<object>) =>
  function Scene({ route }: { route: { params?: object } }) {
    return (
      <CrashBoundary fatal>
        <Screen {...route.params} />
      </CrashBoundary>
    );
  };

const optionsOf = (name: SceneKey): NativeStackNavigationOptions =>
  isLightbox(name)
    ? // Lightboxes move by themselves.
      { presentation: 'transparentModal', animation: 'none', contentStyle: { backgroundColor: 'transparent' } }
    : { gestureEnabled: hasBackSwipe(name) };

/** Every scene draws its own header and ground. */
const plain: NativeStackNavigationOptions = { headerShown: false };
const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: 'transparent' } };

/** The open scenes as the phone's own stack, with its movements and gestures. */
export function PhoneRouter({ scenes, onStateChange }: RouterProps) {
  const screens = useMemo(
    () => Object.entries(scenes).map(([name, screen]) => ({ name: name as SceneKey, scene: asScene(screen) })),
    [scenes],
  );

  const connect = () =>
    connectRouter(
      routerOver({
        has: (key) => Object.hasOwn(scenes, key),
        read: () => (container.getRootState() as { routes: Route[] }).routes,
        write: (routes) => container.dispatch(CommonActions.reset({ index: routes.length - 1, routes })),
      }),
    );

  return (
    <NavigationContainer ref={container} theme={theme} onReady={connect} onStateChange={onStateChange}>
      <Stack.Navigator initialRouteName="auth" screenOptions={plain}>
        {screens.map(({ name, scene }) => (
          <Stack.Screen key={name} name={name} component={scene} options={optionsOf(name)} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  );
}
