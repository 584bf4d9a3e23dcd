import React, { createRef } from 'react';
import { Animated, Keyboard, StyleSheet, View, type ViewStyle } from 'react-native';
import { reportAddedToCart, reportDish } from '@/core/cart/added-to-cart';
import { selectedSite } from '@/core/catalogue/site';
import type { Choice, ShownSet } from '@/core/customise/dish';
import { isHiddenSet } from '@/core/customise/hidden-sets';
import { lineOf, type Marks } from '@/core/customise/line';
import { needsChoice } from '@/core/customise/options';
import { shareOf, type Terms } from '@/core/customise/price';
import { inactivityTimes } from '@/core/kiosk/inactivity';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { CartLine } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import { isSoldOutAt, type Variation } from '@/core/model/menu';
import { roundToCents } from '@/core/model/money';
import { inKiosk } from '@/core/state/in-kiosk';
import { configured, isStyled, themed } from '@/core/theme';
import { ButtonBar, barHeight, busyTime, FootLink, sheetColumn } from '@/features/customise/button-bar';
import { Choosing } from '@/features/customise/choosing';
import type { Mode } from '@/features/customise/mode';
import { SetList } from '@/features/customise/option-sets/set-list';
import { ifShown, notched } from '@/features/customise/theme-keys';
import { Button } from '@/ui/button';
import { IdleTimes } from '@/ui/idle-times';
import { colours, space, touchSize } from '@/ui/look';
import { ModalCloseButton, Sheet, type SheetHandle } from '@/ui/sheet';
import { cornerTop, Favourite } from './favourite';
import { NoteField, QuantitySelector, ShowSets } from './fields';
import { HeaderPicture, PictureRoom, pictureFit } from './header-picture';
import { type About, Heading } from './heading';
import { NestedOptionModal } from './nested-option-modal';
import { Scrolling } from './scrolling';
import { Variations } from './variations';

/** What a sheet opens on. It doesn't follow the menu or the site from then on. */
export type Opening = About & {
  /** The dish's own sets, their options in the order to show. */
  sets: ShownSet[];
  first: Choice;
  quantity: number;
  /** The customer can't change how many. */
  fixedQuantity: boolean;
  marks: Marks;
  terms: Terms;
  /** The price to tell below the name; 0 for none. */
  listPrice: (variation: Variation | undefined) => number;
  title: (quantity: number) => string;
  /** Why it can't be ordered: the title of the disabled button. */
  refusal?: string;
};

type Props = Opening & {
  mode: Mode;
  /** Puts a whole dish into the cart; a half is the sheet's answer instead. */
  write: (line: CartLine, quantity: number) => void;
  close: (half?: CartLine) => void;
  /** Closes the sheet of a half for which the customer wants another one. */
  giveBack?: () => void;
};

/** Below the dish's name, and below its choices. */
const quantityPlaces = ['product_modal,content,quantity,container', 'product_modal,content,quantity,container_alt'];

type State = { quantity: number; showsSets: boolean; busy: boolean };

/** The sheet in which a dish is made one's own: to add it, or to change it. */
export class DishSheet extends React.Component<Props, State> {
  state: State = {
    quantity: this.props.quantity,
    showsSets: configured('product,hide_modifiers', false) === false,
    busy: false,
  };
  private life = new Lifetime();
  private choosing = new Choosing(this.props.dish, this.props.terms, this.props.first, () => this.forceUpdate());
  private sheet = createRef<SheetHandle>();
  private list = createRef<SetList>();
  private scrolling = new Scrolling();
  private scrollY = new Animated.Value(0);
  private onScroll = Animated.event([{ nativeEvent: { contentOffset: { y: this.scrollY } } }], {
    useNativeDriver: false,
  });

  componentDidMount() {
    if (this.props.mode.reports) reportDish('view_item', this.standing(1));
  }

  componentWillUnmount() {
    this.life.end();
  }

  private standing(quantity: number) {
    const { dish, choice, total } = this.choosing;
    return { product: dish.product, variation: choice.variation, value: total, quantity };
  }

  private isShort = () => this.props.sets.some(needsChoice(this.choosing.options));

  /** What is sold out may have a size or another option to take its place, unless the brand hides those. */
  private canBeMade() {
    const { dish, sets, mode } = this.props;
    const { variation, options } = this.choosing.choice;
    const showsSets = this.state.showsSets || mode.offersHiddenSets;
    const isOutOfReach = (set: ShownSet) => !showsSets || isHiddenSet(set);
    const lacksChoice = sets.filter(needsChoice(options)).some(isOutOfReach);
    return variation !== undefined && !isSoldOutAt(variation, dish.siteId) && !lacksChoice;
  }

  private chooseVariation = (variation: Variation) => {
    this.list.current?.unflag();
    this.choosing.set({ variation });
  };

  private setQuantity = (quantity: number) => this.setState({ quantity });

  private writeNote = (notes: string) => this.choosing.set({ notes });

  private showNote = () => this.life.after(1, this.scrolling.toEnd);

  private press = () => {
    if (this.isShort()) return this.list.current?.guide();
    const { dish, terms, marks, mode, write, close } = this.props;
    const { quantity } = this.state;
    const line = lineOf(dish, this.choosing.choice, terms, marks);
    Keyboard.dismiss();
    this.setState({ busy: true });
    this.life.after(busyTime, () => {
      if (this.sheet.current?.closing) return;
      const { upsell_id, promotion_id } = marks;
      if (mode.reports) reportAddedToCart({ ...this.standing(quantity), upsell_id, promotion_id });
      this.sheet.current?.close(() => close(terms.half ? line : undefined));
      if (!terms.half) write(line, quantity);
    });
  };

  private giveBack = () => {
    if (!this.sheet.current?.closing) this.sheet.current?.close(this.props.giveBack);
  };

  render() {
    const { dish, image, mode, giveBack, close } = this.props;
    const { opened } = this.choosing;
    return (
      <>
        <Sheet ref={this.sheet} label={plainText(dish.product.name)} onClosed={() => close()}>
          <View
            style={[
              { paddingBottom: barHeight() + (giveBack ? touchSize : 0) },
              themed(notched('product_modal,scroll_container', '_iphonex'), styles.scroller),
            ]}
          >
            {image ? <HeaderPicture image={image} scrollY={this.scrollY} /> : null}
            <Sheet.Body ref={this.scrolling.area} onScroll={this.onScroll}>
              {this.renderContent()}
            </Sheet.Body>
            <ModalCloseButton
              top={cornerTop}
              iconTheme={mode.dressesControls ? 'product_modal,close_button,image,icon' : undefined}
              onPress={() => this.sheet.current?.close()}
            />
          </View>
          <ButtonBar>
            {this.renderButtons()}
            {giveBack && <FootLink title="Choose another half" onPress={this.giveBack} />}
          </ButtonBar>
        </Sheet>
        {opened && <NestedOptionModal opened={opened} choosing={this.choosing} mode={mode} />}
        <IdleTimes {...inactivityTimes(mode.timers)} />
      </>
    );
  }

  private renderContent() {
    const { dish, sets, image, terms, marks, mode, fixedQuantity, listPrice } = this.props;
    const { showsSets } = this.state;
    const { variation, notes } = this.choosing.choice;
    const hasChoices = sets.length > 0 || dish.variations.length > 1;
    const [firstPlace, secondPlace] = quantityPlaces;
    const quantityIn = (place: string) => {
      const frame = ifShown(themed(place, styles.quantity));
      return frame && <View style={frame}>{!inKiosk() && this.renderQuantitySelector()}</View>;
    };
    return (
      <View ref={this.scrolling.content}>
        <PictureRoom hasPicture={Boolean(image)} />
        <View style={{ backgroundColor: sheetColour() }}>
          <View style={[styles.content, sheetColumn()]}>
            <Heading
              {...this.props}
              price={listPrice(variation) * shareOf(terms)}
              roundFit={mode.dressesControls ? pictureFit() : 'contain'}
            >
              {!fixedQuantity && quantityIn(firstPlace)}
            </Heading>
            {hasChoices && <View style={themed('product_modal,content,container', styles.beforeChoices)} />}
            {!terms.half && (
              <Variations
                dish={dish}
                chosen={variation}
                mostInRow={mode.variationsInRow}
                onChoose={this.chooseVariation}
                fixedPrice={(terms.promotionPrice ?? terms.surcharge) !== undefined}
              />
            )}
            {showsSets && (
              <SetList
                ref={this.list}
                sets={sets}
                choosing={this.choosing}
                mode={mode}
                errorColour={configured('product,modifier_error_color', '#000000')}
                scrollTo={this.scrolling.to}
              />
            )}
            {!showsSets && mode.offersHiddenSets && sets.length > 0 && (
              <ShowSets onPress={() => this.setState({ showsSets: true })} />
            )}
            {selectedSite()?.accept_product_notes ? (
              <NoteField value={notes ?? ''} onChange={this.writeNote} onFocus={this.showNote} />
            ) : null}
            {fixedQuantity ? (
              <View style={themed('product_modal,content,quantity,hidden', styles.noQuantity)} />
            ) : (
              isStyled(...quantityPlaces) && quantityIn(secondPlace)
            )}
          </View>
        </View>
        {!fixedQuantity && !marks.loyaltyPointsUsed && (
          <Favourite
            product={dish.product}
            onSaved={() => mode.reports && reportDish('add_to_wishlist', this.standing(1))}
          />
        )}
      </View>
    );
  }

  private renderQuantitySelector() {
    return <QuantitySelector value={this.state.quantity} onChange={this.setQuantity} />;
  }

  private renderButtons() {
    const { terms, marks, mode, fixedQuantity, title } = this.props;
    const { quantity, busy } = this.state;
    const { choice, total } = this.choosing;
    const refusal = this.props.refusal ?? (this.canBeMade() ? undefined : 'Not Available');
    const dressed = (key: string) =>
      mode.dressesControls ? themed(`product_modal,add_to_order,button,${key}`) : undefined;
    const button = (
      <Button
        parent="product_modal"
        title={refusal ?? title(quantity)}
        disabled={refusal !== undefined || (!mode.guides && this.isShort())}
        loading={busy}
        cost={choice.variation && roundToCents(total * shareOf(terms) * quantity)}
        points={marks.loyaltyPointsUsed}
        textStyle={dressed('text')}
        costTextStyle={dressed('cost_text')}
        onPress={this.press}
      />
    );
    if (fixedQuantity || !inKiosk()) return button;
    return (
      <View style={styles.halves}>
        <View style={[styles.half, styles.centred]}>{this.renderQuantitySelector()}</View>
        <View style={styles.half}>{button}</View>
      </View>
    );
  }
}

/** What scrolls passes over the picture, and must hide it. */
const sheetColour = () =>
  StyleSheet.flatten(themed<ViewStyle>(['content_modal,content_container_modal', 'product_modal,container']))
    ?.backgroundColor ?? colours.paper;

const styles = StyleSheet.create({
  scroller: { flexShrink: 1, overflow: 'hidden', borderTopLeftRadius: 35, borderTopRightRadius: 35 },
  content: { paddingBottom: 10 },
  beforeChoices: { height: 30 },
  quantity: { alignItems: 'center', paddingTop: space.large },
  noQuantity: { height: 40 },
  halves: { flexDirection: 'row', alignItems: 'center' },
  half: { flex: 1 },
  centred: { alignItems: 'center' },
});
