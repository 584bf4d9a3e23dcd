/*
 * Draws a bar that its host positions and slides. A guest gets an invitation that leads to signing
 * in; a customer gets the count on the punch card, and a press opens the card's explanation with
 * that same count. Cart and customer are read from the store, so the bar follows them by itself.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { LoyaltyScheme } from '@/core/model/loyalty';
import { readAmount } from '@/core/model/money';
import { navigation } from '@/core/navigation';
import { stampsOn } from '@/core/promotions/punch-cards';
import { signInFirst } from '@/core/session/sign-in-first';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/**
 * The bar's own style takes its height from here, so layout that makes room for the bar should use
 * this and not a number of its own.
 */
export const counterHeight = 40;

/**
 * `translateY` is an animated value, which only an `Animated.View` can follow; a plain `View` in
 * its place would break the sliding.
 */
type Props = { card: LoyaltyScheme; top: number; translateY: Animated.AnimatedInterpolation<number> };

/** The bar below the menu's tabs: how far the punch card has come, or for a guest the way to one. */
export function LoyaltyCounter({ card, top, translateY }: Props) {
  // Selects a boolean, so other changes to the customer don't redraw the bar through this line.
  const isGuest = useSelector((state: AppState) => !state.user);
  return (
    <Animated.View style={[styles.place, { top, transform: [{ translateY }] }]}>
      {isGuest ? <Invitation /> : <Progress card={card} />}
    </Animated.View>
  );
}

const Invitation = () => (
  <Touchable
    onPress={() => void signInFirst('LOYALTY', { by: 'sheet' })}
    activeOpacity={1}
    style={themed('menu,header,loyalty_signed_out,container', styles.bar)}
  >
    <Icon name="badge-dollar" size={20} color={colours.ink} style={themed('menu,header,loyalty_signed_out,icon')} />
    <Text style={themed('menu,header,loyalty_signed_out,text', type.label)}>Create an account to earn free items</Text>
  </Touchable>
);

function Progress({ card }: { card: LoyaltyScheme }) {
  // The cart takes part in the count, so it can change while the customer is still ordering. The
  // result is a number, and an equal one causes no redraw.
  const usedItems = useSelector(({ orderItems, user }: AppState) => stampsOn(card, orderItems, user));
  // With 10 items on the card and 7 used, 3 are missing and the bar says "3 more until free"; at
  // 10 used, 0 are missing and the next one is free. A count beyond the card's goes negative and
  // reads the same way.
  const missing = readAmount(card.items) - usedItems;
  return (
    <Touchable
      onPress={() => navigation.open('punchCard', { card, usedItems })}
      activeOpacity={1}
      style={themed('menu,header,loyalty,container', styles.bar)}
    >
      <View style={themed('menu,header,loyalty,image,container', styles.frame)}>
        <Picture
          uri={card.initial_image}
          contentFit="contain"
          style={themed('menu,header,loyalty,image,image', styles.icon)}
        />
      </View>
      <Text style={themed('menu,header,loyalty,items_text', type.label)}>{`${usedItems} / ${card.items}`}</Text>
      <Text numberOfLines={1} style={themed('menu,header,loyalty,message_text', styles.message)}>
        {missing > 0 ? `${missing} more until free ${card.name}` : `Your next ${card.name} is free`}
      </Text>
    </Touchable>
  );
}

/**
 * The bar's height is fixed, so the message is held to one line in the space left over, and a long
 * name is cut short.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, width: '100%' },
  bar: {
    height: counterHeight,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.small,
    paddingHorizontal: space.large,
    backgroundColor: colours.paper,
    boxShadow: '0 3px 4px rgba(0,0,0,0.06)',
  },
  frame: {
    width: 25,
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  icon: { width: 20, height: 20 },
  message: { ...type.detail, flex: 1, textAlign: 'right' },
});
