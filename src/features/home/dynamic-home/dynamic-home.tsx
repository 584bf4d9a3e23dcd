import { StyleSheet, View } from 'react-native';
import { type ConnectedProps, connect } from 'react-redux';
import { siteById } from '@/core/model/site';
import type { AppState } from '@/core/state/app-state';
import type { HomeRoutes } from './actions';
import { renderElements } from './render-element';

const connector = connect((state: AppState) => ({ state }));

type Props = ConnectedProps<typeof connector> & HomeRoutes;

/** The selected site's home as the backend lays it out. Any part of the state may decide what shows. */
export const DynamicHome = connector(({ state, routeToOrder, routeToRewards }: Props) => {
  const elements = siteById(state.sites, state.selectedStore)?.home_screen;
  if (!Array.isArray(elements) || elements.length === 0) return null;
  return <View style={styles.page}>{renderElements(elements, state, { routeToOrder, routeToRewards })}</View>;
});

const styles = StyleSheet.create({ page: { flex: 1 } });
