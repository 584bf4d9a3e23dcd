import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Promotion } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import { signInFirst } from '@/core/session/sign-in-first';
import { store } from '@/core/state/store';
import { configured, themed } from '@/core/theme';
import { usePromotionContext } from '@/features/promotions/promotion-context';
import { routePromotion } from '@/features/promotions/route-promotion';
import { column, space, type } from '@/ui/look';
import { useNewTheme } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';
import { Banner, theme } from './banner';
import { badgeOf, bannersOf } from './banners';

async function follow(banner: Promotion) {
  if ((banner.action ?? null) === null) return routePromotion(banner, 'banner');
  if (banner.action !== 'order_history') return;
  if (store.getState().user || (await signInFirst('REORDER', { by: 'sheet' }))) navigation.open('orderHistory');
}

/** The row of promotion banners at the top of the menu. */
export function PromotionsCarousel() {
  useNewTheme();
  const context = usePromotionContext();
  const row = useRef<ScrollView>(null);
  const window = useWindowDimensions();
  const all = bannersOf(context);
  const drawn = all.slice(0, configured('promotions,visible_items', 3));
  const margin = configured('promotions,item_margin', 15);
  const width = all.length > 1 ? Math.min(window.width, column.maxWidth) - 3 * margin : window.width - 2 * margin;

  useEffect(() => {
    if (all.length > 0) row.current?.scrollTo({ x: 0 });
  }, [all.length]);

  return (
    <View style={styles.carousel}>
      {(all.length > drawn.length || context.sites.some(({ accept_codes }) => accept_codes === true)) && (
        <View style={[{ marginHorizontal: margin }, themed(`${theme},header,container`, styles.header)]}>
          <Text role="heading" style={themed(`${theme},header,title_text`, type.heading)}>
            Promotions
          </Text>
          <Touchable
            hitSlop={12}
            onPress={() => navigation.open('promotions')}
            style={themed(`${theme},see_all,container`)}
          >
            <Text style={themed(`${theme},see_all,text`, type.label)}>See all</Text>
          </Touchable>
        </View>
      )}
      <ScrollView
        ref={row}
        horizontal
        scrollEnabled={all.length > 1}
        decelerationRate={0.99}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={{ paddingRight: margin }}
      >
        {drawn.map((banner, at) => (
          <Banner
            key={`${at}:${banner.id}`}
            banner={banner}
            badge={badgeOf(banner, context)}
            place={{ width, marginLeft: margin }}
            onPress={() => void follow(banner)}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  carousel: { paddingVertical: space.small },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: space.small },
});
