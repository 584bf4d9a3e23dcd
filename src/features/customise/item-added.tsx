import React from 'react';
import { StyleSheet } from 'react-native';
import { quickAddProduct } from '@/core/cart/quick-add-product';
import { Lifetime } from '@/core/lifetime/lifetime';
import { isDealLine } from '@/core/model/cart';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { isTruthy, themed } from '@/core/theme';
import { OnBack } from '@/ui/back';
import { haptic } from '@/ui/haptic';
import { colours, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Text } from '@/ui/text';

const connector = connect(({ orderItems }: AppState) => ({ cart: orderItems }));
type Props = ConnectedProps<typeof connector>;

type State = { notice: { words: string; leaving: boolean } | null };

/** Milliseconds: until all lines of one addition are in, of each fade, and in full sight. */
const gathering = 100;
const fade = 300;
const stay = 500;

/** Confirms each growth of the cart, whoever added to it. */
class ItemAddedNotice extends React.Component<Props, State> {
  state: State = { notice: null };
  private life = new Lifetime();
  private count = this.props.cart.length;
  private isUnderWay = false;

  componentDidUpdate({ cart: before }: Props) {
    const { cart } = this.props;
    if (cart === before) return;
    // Checkout's own offer shows by itself that it was taken.
    const last = cart.at(-1)?.[0];
    if (last && 'id' in last && last.id === quickAddProduct(store.getState())?.id) return;
    const hasGrown = cart.length > this.count;
    this.count = cart.length;
    if (!hasGrown || this.isUnderWay) return;
    this.isUnderWay = true;
    this.life.after(gathering, this.show);
  }

  componentWillUnmount() {
    this.life.end();
  }

  private show = () => {
    const last = this.props.cart.at(-1);
    const words = last && isDealLine(last) ? 'Promotion added' : 'Added to order';
    this.setState({ notice: { words, leaving: false } });
    haptic('notificationSuccess');
    this.life.after(fade + stay, () => this.setState({ notice: { words, leaving: true } }));
    this.life.after(fade + stay + fade, () => {
      this.isUnderWay = false;
      this.setState({ notice: null });
    });
  };

  render() {
    const { notice } = this.state;
    if (!notice) return null;
    return (
      <>
        <OnBack leave={() => false} />
        {!isTruthy('hide_item_added_message') && (
          <Motion
            movement={notice.leaving ? 'fadeOut' : 'fadeIn'}
            style={[themed('item_added_message,background', styles.ground), styles.untouched]}
          >
            <Motion
              role="status"
              movement={notice.leaving ? 'zoomOut' : 'zoomIn'}
              style={themed('item_added_message,container', styles.box)}
            >
              <Text style={themed('item_added_message,text', styles.words)}>{notice.words}</Text>
            </Motion>
          </Motion>
        )}
      </>
    );
  }
}

export const ItemAdded = connector(ItemAddedNotice);

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  ground: { ...StyleSheet.absoluteFill, ...centred, zIndex: 2000, backgroundColor: colours.line },
  untouched: { pointerEvents: 'none' },
  box: { ...centred, width: 200, height: 50, borderRadius: 10, backgroundColor: colours.ink },
  words: { ...type.strong, color: colours.paper },
});
