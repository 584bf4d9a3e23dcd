import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SiteAlert } from '@/core/model/company';
import type { SignedInCustomer } from '@/core/model/customer';
import { themed, themeImage } from '@/core/theme';
import { priceText } from '@/core/theme/price-text';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { forStatus } from './place-text';
import type { Shown } from './steps';
import { totalRows } from './total-rows';

const look = <Style extends object>(block: string, own?: Style) => themed(`checkout,totals_section,${block}`, own);

function FreeDelivery({ user, forbidsCredit }: { user: SignedInCustomer; forbidsCredit: boolean }) {
  const source = themeImage(forStatus('free_delivery', user));
  return (
    <View style={styles.banner}>
      {source && <Picture source={source} contentFit="contain" style={styles.sign} />}
      <View style={styles.bannerTexts}>
        <Text style={type.label}>Free delivery has been applied</Text>
        {forbidsCredit && <Text style={type.caption}>Credit cannot be used with this promotion</Text>}
      </View>
    </View>
  );
}

/** It swells for a moment when it changes. */
function Total({ amount }: { amount: number }) {
  const [first] = useState(amount);
  return (
    <View aria-live="polite" style={[styles.row, styles.total]}>
      <Text style={look('large_title_text', type.heading)}>Total</Text>
      <Motion key={amount} movement="pulse" duration={400} playing={amount !== first}>
        <Text style={look('large_cost_text', styles.totalAmount)}>{priceText(amount)}</Text>
      </Motion>
    </View>
  );
}

export const Totals = ({ context, bill, steps, holidays }: Shown & { holidays: SiteAlert[] }) => (
  <View role="group" aria-label="Totals" style={look('container')}>
    <View style={look('border', styles.divider)} />
    {holidays.map(({ id, message }) => (
      <View key={id} style={styles.banner}>
        <Text style={[type.label, styles.bannerTexts]}>{message}</Text>
      </View>
    ))}
    {totalRows(context, bill).map((row) => {
      if ('freeDelivery' in row) return <FreeDelivery key="free" user={context.user} {...row.freeDelivery} />;
      const own = row.look && look(row.look);
      const label = <Text style={look('title_text', styles.label)}>{row.label}</Text>;
      return row.step ? (
        <Touchable
          key={row.label}
          label={`${row.label}, ${row.value}`}
          onPress={steps[row.step]}
          style={[styles.row, styles.pressed, own]}
        >
          {label}
          <Text style={look('link_text', styles.link)}>{row.value}</Text>
        </Touchable>
      ) : (
        <View key={row.label} style={[styles.row, own]}>
          {label}
          <Text style={look('cost_text', styles.amount)}>{row.value}</Text>
        </View>
      );
    })}
    <Total amount={bill.total} />
  </View>
);

const styles = StyleSheet.create({
  divider: { height: 1, marginBottom: space.small, backgroundColor: colours.line },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.medium,
    minHeight: space.huge,
  },
  pressed: { minHeight: touchSize },
  label: { ...type.body, flexShrink: 1 },
  amount: { ...type.body, fontVariant: ['tabular-nums'] },
  link: { ...type.strong, color: colours.ink, fontVariant: ['tabular-nums'] },
  total: { marginTop: space.small },
  totalAmount: { ...type.title, fontVariant: ['tabular-nums'] },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    marginVertical: space.small,
    padding: space.medium,
    borderRadius: radius.medium,
    backgroundColor: colours.tint,
  },
  bannerTexts: { flex: 1 },
  sign: { width: 28, height: 28 },
});
