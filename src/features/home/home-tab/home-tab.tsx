import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { setShowMenu } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import type { Dispatch } from '@/core/state/store';
import { themed } from '@/core/theme';
import { dynamicText } from '@/features/home/welcome/greeting';
import { useCurrentOrder } from '@/features/orders/current-order';
import { colours, space, type } from '@/ui/look';
import { useNow } from '@/ui/now';
import { statusBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { useWindowDimensions } from '@/ui/window';
import { OrderCard } from './order-card';
import { StoreFinder } from './store-finder';

/** From this width on, the order and the stores stand side by side. */
const wide = 768;

/** The first page of the tabbed home: a greeting, the way to the menu, and the customer's store. */
export function HomeTab() {
  const now = useNow();
  const user = useSelector((state: AppState) => state.user);
  const order = useCurrentOrder();
  const dispatch = useDispatch<Dispatch>();
  const isWide = useWindowDimensions().width >= wide;
  const alternative = useRef(Math.random() < 0.5).current;
  const occasion = { user, isNew: false, hour: new Date(now).getHours(), alternative };
  const told = dynamicText({ ...occasion, order });
  // Of an order that was collected there is nothing to tell.
  const greeting = told.title ? told : dynamicText({ ...occasion, order: undefined });
  return (
    <ScrollView style={themed('home_tab,container')} contentContainerStyle={styles.content}>
      <View>
        <Text role="heading" style={themed('home_tab,title_text', styles.title)}>
          {greeting.title}
        </Text>
        <Text style={themed('home_tab,body_text', styles.body)}>{greeting.body}</Text>
      </View>
      <View style={isWide ? styles.columns : styles.rows}>
        <View style={isWide && styles.column}>
          <OrderCard onPress={() => dispatch(setShowMenu(true))} />
        </View>
        <View style={isWide && styles.column}>
          <StoreFinder />
        </View>
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 1080,
    paddingTop: space.huge + statusBarHeight,
    paddingHorizontal: space.wide,
    paddingBottom: space.huge,
    gap: space.wide,
  },
  title: type.display,
  body: { ...type.body, marginTop: space.small, color: colours.inkSoft },
  rows: { gap: space.huge },
  columns: { flexDirection: 'row', gap: space.huge },
  column: { flex: 1 },
});
