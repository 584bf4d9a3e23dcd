import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { siteById } from '@/core/model/site';
import type { AppState } from '@/core/state/app-state';
import { useNow } from '@/ui/now';
import { type HomeRoutes, handleOnPress } from './actions';
import { renderElements } from './render-element';

/** The selected site's home as the backend lays it out. */
export function DynamicHome(routes: HomeRoutes) {
  const elements = useSelector((state: AppState) => siteById(state.sites, state.selectedStore)?.home_screen);
  // Some elements are for a time of the day.
  useNow();
  if (!Array.isArray(elements) || elements.length === 0) return null;
  return <View style={styles.page}>{renderElements(elements, ({ props }) => handleOnPress(props ?? {}, routes))}</View>;
}

const styles = StyleSheet.create({ page: { flex: 1 } });
