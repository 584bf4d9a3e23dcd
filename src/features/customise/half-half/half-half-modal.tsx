import React, { createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { firstLineOf } from '@/core/cart/edited-row';
import { halfHalfPrice } from '@/core/cart/half-half-price';
import { selectedSite } from '@/core/catalogue/site';
import { firstBase, halfHalfEntry, halfHalfRange, halvesOn, productsOn } from '@/core/customise/half-half';
import { Lifetime } from '@/core/lifetime/lifetime';
import { type CartLine, halfHalfOf } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { Product, Variation } from '@/core/model/menu';
import { readAmount } from '@/core/model/money';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { editOrderItem, updateOrderItems } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { ButtonBar, barHeight, busyTime, FootLink, sheetColumn } from '@/features/customise/button-bar';
import { sectionLook } from '@/features/customise/option-sets/section-look';
import { SetHeader } from '@/features/customise/option-sets/set-header';
import { RadioButton } from '@/features/customise/option-tile/radio-button';
import { notched } from '@/features/customise/theme-keys';
import { Button } from '@/ui/button';
import { colours, space, touchSize, type } from '@/ui/look';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { Side } from './side';

type Props = SceneProps<'halfHalf'>;

type State = { base: Variation | undefined; halves: CartLine[]; busy: 'adding' | 'removing' | null };

const sides = ['1. Choose your 1st half', '2. Choose your 2nd half'];

/** Builds one item of two halves on a shared base, or changes one that is in the cart. */
export class HalfHalfModal extends React.Component<Props, State> {
  private life = new Lifetime();
  private sheet = createRef<SheetHandle>();
  /** The halves of the line that is being changed. */
  private opened = (this.props.opened && halfHalfOf(this.props.opened.line)?.halves) ?? [];
  /** It is offered by the chosen site's own settings, so there is one. */
  private range = halfHalfRange(this.props.products, selectedSite() as Site, this.props, this.opened);
  private surcharge = readAmount(this.range.site.half_half?.surcharge?.price);

  constructor(props: Props) {
    super(props);
    this.state = { ...this.onBase(firstBase(this.range, this.opened), this.opened), busy: null };
  }

  componentWillUnmount() {
    this.life.end();
  }

  private onBase(base: Variation | undefined, halves: CartLine[]) {
    return { base, halves: halvesOn(this.range, base, halves, store.getState().menu) };
  }

  private async choose(product: Product, base: Variation) {
    const { includes, excludes } = this.props;
    const offer = { product, imageUri: product.image || null, includes, excludes, halfOn: base.name };
    const half = await navigation.ask('customiseItem', offer, this.life);
    if (half) this.setState(({ halves }) => ({ halves: [...halves, half].slice(0, sides.length) }));
  }

  private async change(line: CartLine, base: Variation) {
    const answer = await navigation.ask('updateItem', { line, halfOn: base.name }, this.life);
    if (!answer) return;
    const changed = answer === 'remove' ? [] : [answer];
    this.setState(({ halves }) => ({ halves: halves.flatMap((each) => (each === line ? changed : [each])) }));
  }

  /** The first press that counts closes the sheet. */
  private finish(busy: State['busy'], step: () => 'remove' | undefined) {
    this.setState({ busy });
    this.life.after(busyTime, () => {
      if (this.sheet.current?.closing) return;
      const answer = step();
      this.sheet.current?.close(() => this.props.close(answer));
    });
  }

  private write(halves: [CartLine, CartLine]): undefined {
    const { opened } = this.props;
    const entry = halfHalfEntry(this.range, halves);
    if (!opened) return void store.dispatch(updateOrderItems([entry]));
    const itemIndex = firstLineOf(store.getState().orderItems, opened.line, opened.row);
    if (itemIndex !== undefined)
      store.dispatch(editOrderItem({ itemIndex, orderItem: [{ ...entry, orderItemEdited: true }] }));
  }

  render() {
    const { opened, close } = this.props;
    const { base, halves } = this.state;
    const settings = this.range.site.half_half;
    const title = plainText(settings?.name) || 'Half & Half';
    const scrollTheme = notched(`product_modal,scroll_container${opened ? '_edit' : ''}`, '_iphonex');
    return (
      <Sheet ref={this.sheet} label={title} themes={themes} onClosed={() => close()}>
        <View style={[{ paddingBottom: barHeight() + (opened ? touchSize : 0) }, themed(scrollTheme, styles.scroller)]}>
          <Sheet.Body contentContainerStyle={sheetColumn()}>
            <View style={themed('product_modal,header_container', styles.heading)}>
              <Text
                role="heading"
                style={themed(['product_modal,title_text', 'upsell_modal,title_text'], styles.title)}
              >
                {title}
              </Text>
              {settings?.description ? (
                <Text style={themed('product_modal,description_text', styles.description)}>
                  {plainText(settings.description)}
                </Text>
              ) : null}
              {this.surcharge > 0 && <Text style={styles.surcharge}>{`Surcharge: ${priceText(this.surcharge)}`}</Text>}
            </View>
            {this.range.bases.length > 1 && this.renderBases()}
            <View style={themed('product_modal,content,container')}>
              {base &&
                sides.map((side, at) => (
                  <Side
                    key={side}
                    title={side}
                    half={halves[at]}
                    products={productsOn(this.range, base)}
                    onChoose={(product) => this.choose(product, base)}
                    onChange={() => this.change(halves[at], base)}
                  />
                ))}
            </View>
          </Sheet.Body>
        </View>
        <ButtonBar>{this.renderButtons()}</ButtonBar>
      </Sheet>
    );
  }

  private renderBases() {
    const { bases } = this.range;
    const look = sectionLook({ kind: 'variations' });
    return (
      <View style={themed('product_modal,content,container')}>
        <View role="group" aria-label="Pizza Base" style={look.block}>
          <SetHeader title="Pizza Base" look={look} />
          <View style={look.area}>
            {bases.map((base, position) => (
              <RadioButton
                key={base.id}
                choice={base}
                kind="radio"
                place="row"
                position={position}
                of={bases.length}
                checked={base === this.state.base}
                onSelect={() => this.setState(({ halves }) => this.onBase(base, halves))}
              />
            ))}
          </View>
        </View>
      </View>
    );
  }

  private renderButtons() {
    const { opened } = this.props;
    const { base, halves, busy } = this.state;
    const [first, second] = halves;
    return (
      <>
        <Button
          parent="product_modal"
          title={base ? (opened ? 'Apply changes' : 'Add to order') : 'Not Available'}
          disabled={!second}
          loading={busy === 'adding'}
          cost={second && halfHalfPrice(halves, this.range.site.id).price + this.surcharge}
          onPress={() => this.finish('adding', () => this.write([first, second]))}
        />
        {opened && (
          <FootLink
            title="Remove from cart"
            busy={busy === 'removing'}
            onPress={() => this.finish('removing', () => 'remove')}
          />
        )}
      </>
    );
  }
}

const themes = { handle: ['content_modal,drag_icon'] };

const styles = StyleSheet.create({
  scroller: { flexShrink: 1 },
  heading: { paddingHorizontal: space.wide, paddingTop: space.huge, paddingBottom: space.large },
  title: type.title,
  description: { ...type.body, color: colours.inkSoft, marginTop: space.small },
  surcharge: { ...type.detail, marginTop: space.small },
});
