import {
  CommonActions,
  createNavigationContainerRef,
  DefaultTheme,
  NavigationContainer,
} from '@react-navigation/native';
import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { isPlacing, placing } from '@/core/checkout/placing/attempt';
import { inStacks, openScenes } from '@/core/navigation/routes';
import type { SceneKey } from '@/core/navigation/scenes';
import type { RouterProps } from './contract';
import { StackedScenes } from './scene';

const Stack = createNativeStackNavigator<{ scene: undefined }>();
const container = createNavigationContainerRef<{ scene: undefined }>();

const stackState = () => {
  const routes = inStacks(openScenes.get()).map(({ scene }) => ({ key: scene.key, name: 'scene' }));
  return { index: routes.length - 1, routes };
};

const shownKeys = () => container.getRootState()?.routes.map(({ key }) => key) ?? [];

function showOpenScenes() {
  const state = stackState();
  if (container.isReady() && String(shownKeys()) !== String(state.routes.map(({ key }) => key)))
    container.dispatch(CommonActions.reset(state));
}

function closeSwipedScenes() {
  const shown = shownKeys();
  for (const { scene } of inStacks(openScenes.get())) if (!shown.includes(scene.key)) scene.close();
}

/**
 * The scenes of the stack as the phone's own, with its movements and gestures. The app draws lightboxes itself: an
 * iPhone's own would lie above the loader and messages too, and none could go from beneath another.
 */
export function PhoneRouter({ scenes }: RouterProps) {
  const stacks = inStacks(useSyncExternalStore(openScenes.subscribe, openScenes.get));
  const [initialState] = useState(stackState);
  const isOrdering = useSyncExternalStore(placing.subscribe, () => isPlacing());
  useEffect(() => openScenes.subscribe(showOpenScenes), []);
  const stackedAt = (key: string) => stacks.find(({ scene }) => scene.key === key);

  const optionsOf = ({ route }: { route: { key: string } }): NativeStackNavigationOptions => {
    const stacked = stackedAt(route.key);
    // A swipe would take what lies over the scene along, and hide that an order has failed.
    return {
      headerShown: false,
      gestureEnabled: stacked?.over.length === 0 && !isOrdering && leftBySwipe.includes(stacked.scene.name),
    };
  };

  return (
    <NavigationContainer
      ref={container}
      theme={theme}
      initialState={initialState}
      onReady={showOpenScenes}
      onStateChange={closeSwipedScenes}
    >
      <Stack.Navigator>
        <Stack.Screen name="scene" options={optionsOf}>
          {({ route }) => {
            const stacked = stackedAt(route.key);
            return stacked && <StackedScenes {...stacked} scenes={scenes} isInFront={stacked === stacks.at(-1)} />;
          }}
        </Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>
  );
}

/** Every scene draws its own header and ground. */
const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: 'transparent' } };

/** The scenes that a swipe from the edge leaves. Only iOS has it. */
const leftBySwipe: SceneKey[] = [
  'productItems',
  'orderHistory',
  'orderHistoryItem',
  'paymentMethods',
  'notifications',
  'customerDetails',
  'savedAddresses',
  'rewardsHub',
  'statusLevels',
  'paymentsAndCredits',
  'updateAddress',
  'updateCard',
  'payInStoreConfirmed',
  'support',
  'supportForm',
  'referFriends',
  'notificationPreferences',
];
