/*
 * Draws one upsell inside checkout's cart as a strip of tiles. An offer is chosen on mount, and
 * chosen again when a change to the cart takes it or makes it unsuitable. A tap normally opens the
 * product, but at a kiosk a product without choices goes straight into the cart behind a short
 * busy period. The store's promotion context is spread into the props, so the props object itself
 * is passed wherever the upsell functions expect a context.
 */
import React from 'react';
import { StyleSheet, View } from 'react-native';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { CartProductEntry } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Id } from '@/core/model/id';
import { isAvailableAt, isGroup, type Product } from '@/core/model/menu';
import type { Upsell } from '@/core/model/promotion';
import { promotionContextOf } from '@/core/promotions/promotion-context';
import { plainLine } from '@/core/promotions/promotional-product';
import { updateOrderItems } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import { configured, isExactlyTrue, themed, themeImage } from '@/core/theme';
import { showable, upsellCandidates } from '@/core/upsells/candidates';
import { conditionsValid, isTaken, nextUpsell, type Shown } from '@/core/upsells/next-upsell';
import { Icon } from '@/ui/icon';
import { colours, space, touchSize, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { directions } from '@/ui/motion/contract';
import { isCurve, isMovement } from '@/ui/motion/frames';
import { Picture } from '@/ui/picture';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { type Tile, TileRow, tilesOf } from './tiles';

const connector = connect(
  (state: AppState) => ({ ...promotionContextOf(state), upsells: state.upsells, isKiosk: inKiosk(state) }),
  { updateOrderItems },
);

type Props = ConnectedProps<typeof connector>;

/**
 * `isHidden` is never set back, so a strip that was closed stays away until the component mounts
 * anew. `isAddingItem` holds the id of the product on its way into the cart.
 */
type State = { upsell: Upsell | null; isHidden: boolean; isAddingItem: Id | null };

/**
 * Needs exactly one variation, so a product with two or with no list at all fails. Missing
 * modifiers pass, and so do modifier sets that are not available at this site.
 */
const needsNoChoice = (product: Product, siteId: Id | null) =>
  !isGroup(product) &&
  product.variations?.length === 1 &&
  !product.modifiers?.some((set) => isAvailableAt(set, siteId));

/**
 * Movement, curve and direction come from the theme as unknown values and are kept only if
 * recognised. A misspelt curve, for example, becomes `linear` instead of reaching `Motion`.
 */
function entrance() {
  const movement = configured<unknown>('checkout,upsell,animation', null);
  const curve = configured<unknown>('checkout,upsell,easing', null);
  const direction = configured<unknown>('checkout,upsell,direction', null);
  return {
    movement: isMovement(movement) ? movement : 'fadeInUp',
    curve: isCurve(curve) ? curve : 'linear',
    loop: isExactlyTrue('checkout,upsell,loop'),
    duration: configured('checkout,upsell,duration', 1000),
    delay: configured('checkout,upsell,delay', 1000),
    direction: directions.find((each) => each === direction) ?? 'alternate',
  } as const;
}

const theme = 'upsell_modal,checkout';

/** The upsell within checkout's cart, until the customer closes it. */
class Strip extends React.Component<Props, State> {
  state: State = { upsell: null, isHidden: false, isAddingItem: null };
  private life = new Lifetime();
  /**
   * Passed to `nextUpsell` and replaced by what it returns. It is kept out of `state` because a
   * change to it needs no redraw.
   */
  private shown: Shown = {};

  componentDidMount() {
    this.choose();
  }

  /**
   * The comparison by reference also prevents a loop: `choose` sets state, which leads back here
   * with the same `orderItems` and ends at the first line.
   */
  componentDidUpdate({ orderItems }: Props) {
    if (orderItems === this.props.orderItems) return;
    const { upsell } = this.state;
    // An offer that still suits and has not been taken is kept, so an unrelated change to the cart
    // neither swaps the strip nor asks `nextUpsell` again.
    if (!upsell || !this.suits(upsell) || isTaken(upsell, this.props)) this.choose();
  }

  componentWillUnmount() {
    this.life.end();
  }

  /**
   * Asked both after an update and while rendering. The check in `render` covers the moment when
   * the cart has changed but `choose` has not yet replaced the offer.
   */
  private suits = (upsell: Upsell) =>
    this.props.orderItems.length > 0 &&
    conditionsValid(upsell, this.props) &&
    showable(upsellCandidates(upsell, this.props)).length > 0;

  /**
   * With an empty cart `nextUpsell` is not asked, so the record in `shown` stays as it was and the
   * strip is cleared.
   */
  private choose() {
    const next = this.props.orderItems.length > 0 ? nextUpsell({ at: 'checkout' }, this.props, this.shown) : undefined;
    this.shown = next?.shown ?? this.shown;
    this.setState({ upsell: next?.offer?.upsell ?? null });
  }

  /** Opens the tapped product. A kiosk adds it at once if it has nothing to choose. */
  private take = ({ product, open }: Tile) => {
    const { isKiosk, selectedStore } = this.props;
    // Comes before the busy check, so a product that needs the editor still opens while another is
    // being added. The half & half tile has no product and opens as well.
    if (!isKiosk || !product || !needsNoChoice(product, selectedStore)) return open();
    // Blocks the whole strip, not just the tapped tile, which is what keeps a double tap from
    // adding twice.
    if (this.state.isAddingItem !== null) return;
    // Copies the entry to tag it with the upsell it came from.
    const entry = { ...(plainLine(product)[0] as CartProductEntry), upsell_id: this.state.upsell?.id };
    this.setState({ isAddingItem: product.id });
    // Runs in a later turn, so the busy flag is set before the cart changes and the strip reacts
    // to it.
    this.life.after(0, () => this.props.updateOrderItems([entry]));
    // The flag is cleared by time alone, one second after the tap.
    this.life.after(1000, () => this.setState({ isAddingItem: null }));
  };

  render() {
    const { upsell, isHidden, isAddingItem } = this.state;
    if (isHidden || !upsell || !this.suits(upsell)) return null;
    const name = plainText(upsell.name);
    const ground = themeImage('upsell_background');
    // The key on `TileRow` remounts the row when the offer changes, so a new offer starts scrolled
    // to its beginning.
    return (
      <Motion {...entrance()} role="group" aria-label={name} style={themed(`${theme},container`, styles.strip)}>
        {ground && <Picture source={ground} style={themed(`${theme},image`, styles.ground)} />}
        <View style={themed(`${theme},border`, styles.divider)} />
        <Text role="heading" style={themed(`${theme},title`, styles.title)}>
          {name}
        </Text>
        {upsell.description ? (
          <Text style={themed(`${theme},description`, styles.description)}>{plainText(upsell.description)}</Text>
        ) : null}
        <View style={styles.tiles}>
          <TileRow
            key={upsell.id}
            tiles={tilesOf(upsellCandidates(upsell, this.props), this.props.selectedStore, upsell.id)}
            families={['upsell', 'checkout']}
            busy={isAddingItem}
            onPress={this.take}
          />
        </View>
        <Touchable
          label="Hide this offer"
          onPress={() => this.setState({ isHidden: true })}
          style={themed(`${theme},close_button`, styles.close)}
        >
          <Icon name="times" weight="solid" color={colours.inkSoft} />
        </Touchable>
      </Motion>
    );
  }
}

export const UpsellStrip = connector(Strip);

/**
 * The right margin keeps the texts clear of the close button, which is `touchSize` wide and
 * positioned over the strip's corner.
 */
const beside = { marginLeft: space.large, marginRight: space.medium + touchSize };

const styles = StyleSheet.create({
  strip: { paddingBottom: space.large },
  ground: { ...StyleSheet.absoluteFill, width: '100%', height: '100%', opacity: 0.05 },
  divider: { height: 1, marginBottom: space.large, backgroundColor: colours.line },
  title: { ...type.heading, ...beside },
  description: { ...type.detail, ...beside },
  tiles: { marginTop: space.medium },
  close: {
    position: 'absolute',
    top: space.small,
    right: space.small,
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
