import React from 'react';
import type { ItemLine } from '@/core/model/cart';
import { plainText } from '@/core/model/character-references';
import type { SceneProps } from '@/core/navigation/scenes';
import { nextStep } from '@/core/offers/next-step';
import { takeStep } from '@/core/offers/take-step';
import { fill, type Picks } from '@/core/promotions/deal-match';
import { promotionContextOf } from '@/core/promotions/promotion-context';
import { filterOrderItems } from '@/core/state/actions';
import { comboSteps } from '@/core/upsells/candidates';
import { FootLink } from '@/features/customise/button-bar';
import { StepBlock } from '@/features/customise/step-block';
import { ApplyButton, Foot, RulesLine } from '@/features/promotions/deal/blocks';
import { asItIsNow } from '@/features/promotions/promotion-context';
import { routePromotion } from '@/features/promotions/route-promotion';
import { easeNextLayout } from '@/ui/motion/layout';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { OfferBody, offerThemes } from './offer-body';
import { type Tile, TileRow, tilesOf } from './tiles';

const connector = connect(promotionContextOf, { filterOrderItems });

type Props = ConnectedProps<typeof connector> & SceneProps<'combo'>;

type State = {
  picks: Picks;
  /**
   * The step whose dish was removed. It stays empty until a dish is added, even if another line of the cart would fit.
   */
  removedStepIndex: number | null;
  /** The step whose tile was tapped last. The next line that is added to the cart is its pick. */
  choosing: number | null;
  lineCount: number;
};

/** The sheet that leads through a combo step by step, and applies it. */
class ComboSheet extends React.Component<Props, State> {
  state: State = { picks: {}, removedStepIndex: null, choosing: null, lineCount: this.props.orderItems.length };
  private sheet = React.createRef<SheetHandle>();
  private isApplied = false;

  static getDerivedStateFromProps({ orderItems }: Props, { picks, choosing, lineCount }: State) {
    const counted = { lineCount: orderItems.length };
    if (orderItems.length <= lineCount || choosing === null) return counted;
    return { ...counted, removedStepIndex: null, picks: { ...picks, [choosing]: orderItems.at(-1) } };
  }

  /** Once applied, the deal covers the lines and the steps would look empty: the closing sheet isn't redrawn. */
  shouldComponentUpdate() {
    return !this.isApplied;
  }

  private get promotion() {
    return asItIsNow(this.props.promotion, this.props);
  }

  /** The position of each step's dish in the cart. */
  private get places() {
    const { picks, removedStepIndex } = this.state;
    const places = fill(this.promotion, this.props.orderItems, picks);
    return places.map((place, step) => (step === removedStepIndex ? undefined : place));
  }

  /** The lines that the steps show now, as picks, so that they stay in their steps when the cart changes. */
  private get shownPicks(): Picks {
    return { ...this.places.map((place) => place && this.props.orderItems[place.line]) };
  }

  private choose(step: number, tile: Tile) {
    this.setState({ choosing: step, picks: this.shownPicks });
    tile.open();
  }

  private remove(step: number) {
    const line = this.places[step]?.line;
    easeNextLayout();
    this.setState({ removedStepIndex: step, picks: { ...this.shownPicks, [step]: undefined } });
    this.props.filterOrderItems(this.props.orderItems.filter((_, at) => at !== line));
  }

  private apply = () => {
    const { promotion } = this;
    const { close } = this.props;
    const step = nextStep(promotion, 'deal-sheet', this.props, this.shownPicks);
    if (this.sheet.current?.closing) return;
    if (step.to === 'cart') {
      this.isApplied = true;
      this.sheet.current?.close(() => close('applied'));
      void takeStep(step, 'deal-sheet');
    } else if (step.to === 'sign-in' || step.to === 'verification') {
      this.sheet.current?.close(() => {
        close();
        void routePromotion(promotion, 'deal-sheet');
      });
    }
  };

  render() {
    const { upsell, orderItems, selectedStore, close } = this.props;
    const { promotion, places } = this;
    const heading = upsell ?? promotion;
    return (
      <Sheet
        ref={this.sheet}
        label={plainText(heading.name)}
        onClosed={close}
        avoidKeyboard={false}
        themes={offerThemes}
      >
        <OfferBody kind="promotion" heading={heading} rules={<RulesLine promotion={promotion} />}>
          {comboSteps(promotion, this.props).map((candidates, step) => {
            const title = `${step + 1}. Choose your ${plainText(candidates.name)}`;
            const place = places[step];
            return (
              <StepBlock
                key={title}
                title={title}
                chosen={place && (orderItems[place.line] as ItemLine)[place.entry]}
                undo={{ title: 'Remove', onPress: () => this.remove(step) }}
              >
                <TileRow
                  tiles={tilesOf(candidates, selectedStore, upsell?.id)}
                  families={['promotion']}
                  onPress={(tile) => this.choose(step, tile)}
                />
              </StepBlock>
            );
          })}
        </OfferBody>
        <Foot>
          <ApplyButton promotion={promotion} context={this.props} picks={this.shownPicks} onPress={this.apply} />
          <FootLink title={upsell ? 'No thanks' : 'Return to menu'} onPress={() => this.sheet.current?.close()} />
        </Foot>
      </Sheet>
    );
  }
}

export const ComboModal = connector(ComboSheet);
