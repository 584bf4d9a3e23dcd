import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { Dish } from '@/core/customise/dish';
import { variationPrice } from '@/core/customise/price';
import { partsOf, type VariationSection, variationSections, withPart } from '@/core/customise/variation-parts';
import { isSoldOutAt, type Variation } from '@/core/model/menu';
import type { AppState } from '@/core/state/app-state';
import { isExactlyTrue } from '@/core/theme';
import { sectionLook } from '@/features/customise/option-sets/section-look';
import { SetHeader } from '@/features/customise/option-sets/set-header';
import { RadioButton } from '@/features/customise/option-tile/radio-button';
import { CentredRow } from '@/features/order-setup/centred-row';
import { space } from '@/ui/look';
import { memo } from '@/ui/redraw';
import { Text } from '@/ui/text';

type Props = {
  dish: Dish;
  chosen: Variation | undefined;
  /** More than so many scroll sideways. */
  mostInRow: number;
  onChoose: (variation: Variation) => void;
  /** An offer has one price for all of them. */
  fixedPrice: boolean;
};

/** The dish's sizes or kinds: a tile for each, or for each part of their names. */
export const Variations = memo(function Variations(props: Props) {
  const company = useSelector((state: AppState) => state.company);
  const [sections] = useState(() => variationSections(props.dish, company));
  if (sections) return sections.map((section, at) => <Parts key={section.title} {...props} {...section} at={at} />);
  return props.dish.variations.length > 1 && <Whole {...props} />;
});

function Whole({ dish, chosen, mostInRow, onChoose, fixedPrice }: Props) {
  const { variations } = dish;
  const sideways = variations.length > mostInRow || isExactlyTrue('product,scrollable_toggles');
  const look = sectionLook({ kind: 'variations', id: 'variation', sideways });
  const tiles = variations.map((variation, position) => (
    <RadioButton
      key={variation.id}
      choice={variation}
      kind="radio"
      groupId={sideways ? 'variation_scrollable' : 'variation'}
      place={sideways ? 'strip' : 'row'}
      position={position}
      of={variations.length}
      cost={fixedPrice ? undefined : variationPrice(dish, variation)}
      checked={variation === chosen}
      refusal={isSoldOutAt(variation, dish.siteId) ? 'Out of stock' : undefined}
      onSelect={() => onChoose(variation)}
    />
  ));
  return (
    <View role="group" aria-label="Product Type" style={look.block}>
      <SetHeader title="Product Type" look={look}>
        <Text style={look.subtitle}>Choose 1</Text>
      </SetHeader>
      {sideways ? (
        <CentredRow chosen={chosen ? variations.indexOf(chosen) : -1} contentContainerStyle={styles.strip}>
          {tiles}
        </CentredRow>
      ) : (
        <View style={look.area}>{tiles}</View>
      )}
    </View>
  );
}

function Parts({ dish, chosen, title, parts, at, onChoose }: Props & VariationSection & { at: number }) {
  return (
    <View role="group" aria-label={title} style={styles.section}>
      <SetHeader title={title} look={sectionLook({ kind: 'variations' })} />
      <View style={styles.parts}>
        {parts.map((name, position) => {
          const variation = withPart(dish, chosen, at, name);
          const isSoldOut = dish.variations.every(
            (each) => partsOf(each)[at] !== name || isSoldOutAt(each, dish.siteId),
          );
          return (
            <RadioButton
              key={name}
              choice={{ name, image: '' }}
              kind="part"
              groupId="variation"
              place="row"
              position={position}
              of={parts.length}
              checked={partsOf(chosen)[at] === name}
              disabled={!variation}
              refusal={isSoldOut ? 'Out of stock' : undefined}
              onSelect={() => variation && onChoose(variation)}
            />
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { gap: space.small, paddingHorizontal: space.wide },
  section: { marginBottom: space.large },
  parts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.small, paddingHorizontal: space.wide },
});
