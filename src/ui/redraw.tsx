// biome-ignore-all lint/style/noRestrictedImports: what all others take in the libraries' place is made here
import { type FunctionComponent, memo as reactMemo, useSyncExternalStore } from 'react';
import { type Connect, connect as reduxConnect } from 'react-redux';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import ThemeMethods from '@/core/theme';

export type { ConnectedProps } from 'react-redux';

/** Draws the component again when the theme's answers change. It asks the store itself, and so needs no provider. */
export const useNewTheme = () => useSyncExternalStore(store.subscribe, ThemeMethods.revision);

type MapState = (state: AppState, own: object) => object;

/** react-redux's `connect`, which also lets a new theme through. */
export const connect = ((mapState: MapState | null | undefined, ...rest: [never]) => {
  const withTheme: MapState = (state, own) => ({ ...mapState?.(state, own), themeNow: ThemeMethods.revision() });
  return reduxConnect(withTheme, ...rest);
}) as Connect<AppState>;

/** React's `memo`, which also lets a new theme through. */
export function memo<Props extends object>(
  Component: FunctionComponent<Props>,
  areEqual?: (before: Props, now: Props) => boolean,
) {
  const Themed = (props: Props) => {
    useNewTheme();
    return <Component {...props} />;
  };
  Themed.displayName = Component.displayName ?? Component.name;
  return reactMemo(Themed, areEqual);
}
