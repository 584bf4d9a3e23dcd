import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { promoPoints } from '@/core/cart/cart-total';
import { pointsOf } from '@/core/model/customer';
import { siteById } from '@/core/model/site';
import type { PromotionContext } from '@/core/promotions/promotion-context';
import { themed } from '@/core/theme';
import { withEndings } from '@/features/customise/theme-keys';
import { CentredRow } from '@/features/order-setup/centred-row';
import { Refusal } from '@/features/promotions/outcome';
import type { Redemption } from '@/features/promotions/use-redeem';
import { fonts } from '@/ui/fonts';
import { Field } from '@/ui/form';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { type Filter, filterNames } from './listed';

type CodeEntryProps = Pick<Redemption, 'applyingCode' | 'refused'> & {
  autoFocus: boolean;
  onFocus: () => void;
  onApply: (code: string) => void;
  onSignIn: () => void;
};

export function CodeEntry({ applyingCode, refused, onApply, onSignIn, ...input }: CodeEntryProps) {
  const [code, setCode] = useState('');
  const theme = 'promotions_modal,code_input';
  return (
    <View style={styles.code}>
      <Field
        {...input}
        label="Enter Code"
        kind="code"
        autoCapitalize="characters"
        value={code}
        onChangeText={setCode}
        onSubmitEditing={() => code && onApply(code)}
        styles={{ box: themed(`${theme},container`), input: themed(`${theme},text`) }}
        after={
          <Touchable
            label="Apply"
            state={{ busy: applyingCode }}
            disabled={applyingCode}
            onPress={() => onApply(code)}
            style={themed(`${theme},button,container`, styles.apply)}
          >
            {applyingCode ? (
              <Spinner size={22} color={colours.paper} />
            ) : (
              <Text style={themed(`${theme},button,text`, styles.light)}>Apply</Text>
            )}
          </Touchable>
        }
      />
      {refused && <Refusal refused={refused} onSignIn={onSignIn} />}
    </View>
  );
}

/** The customer's name and the points that they can still spend, where the site has a points scheme. */
export function PointsBanner({ context: { user, sites, selectedStore, orderItems } }: { context: PromotionContext }) {
  const hasScheme = siteById(sites, selectedStore)?.loyalty?.some(({ type }) => type === 'points');
  if (!user || !hasScheme || (user.loyalty_points ?? '') === '') return null;
  const theme = 'promotions_modal,user';
  return (
    <View style={themed(`${theme},container`, styles.customer)}>
      {user.photo ? (
        <Photo uri={user.photo} icon="user" iconSize={18} style={themed(`${theme},image`, styles.photo)} />
      ) : null}
      <Text numberOfLines={1} style={themed(`${theme},name_text`, styles.name)}>
        {user.first_name}
      </Text>
      <Text style={themed(`${theme},points_text`, type.detail)}>
        <Text style={themed(`${theme},points_text_bold`, type.label)}>{pointsOf(user) - promoPoints(orderItems)}</Text>{' '}
        Loyalty Points
      </Text>
    </View>
  );
}

type FiltersProps = { filters: Filter[]; chosen: Filter; onChoose: (filter: Filter) => void };

export function Filters({ filters, chosen, onChoose }: FiltersProps) {
  const theme = 'promotions_modal,list,filters';
  return (
    <CentredRow
      role="tablist"
      chosen={filters.indexOf(chosen)}
      style={themed(`${theme},container`)}
      contentContainerStyle={themed(`${theme},list_container`, styles.filters)}
    >
      {filters.map((filter) => {
        const selected = filter === chosen;
        const paths = (element: string) => withEndings(`${theme},item,${element}`, [selected && '_selected']);
        return (
          <Touchable
            key={filter}
            role="tab"
            state={{ selected }}
            disabled={selected}
            hitSlop={4}
            onPress={() => onChoose(filter)}
            style={themed(paths('container'), selected ? styles.chosenFilter : styles.filter)}
          >
            <Text style={themed(paths('text'), selected ? styles.light : type.label)}>{filterNames[filter]}</Text>
          </Touchable>
        );
      })}
    </CentredRow>
  );
}

const pill = { height: 36, justifyContent: 'center', paddingHorizontal: space.large, borderRadius: 18 } as const;

const styles = StyleSheet.create({
  code: { marginHorizontal: 20, marginBottom: space.small },
  apply: {
    width: 80,
    height: touchSize,
    marginRight: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.medium - 3,
    backgroundColor: colours.ink,
  },
  light: { ...type.label, fontFamily: fonts.bold, color: colours.paper },
  customer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    marginHorizontal: 20,
    marginBottom: space.small,
    padding: space.medium,
    borderRadius: radius.medium,
    backgroundColor: colours.tint,
  },
  photo: { width: 32, height: 32, borderRadius: 16 },
  name: { ...type.strong, flex: 1 },
  filters: { gap: space.small, paddingHorizontal: 20, paddingVertical: space.small },
  filter: { ...pill, backgroundColor: colours.tint },
  chosenFilter: { ...pill, backgroundColor: colours.ink },
});
