import { StyleSheet } from 'react-native';
import type { SiteAlert } from '@/core/model/company';
import { isDelivery } from '@/core/model/order-type';
import { themed } from '@/core/theme';
import { dueAlerts } from '@/core/time/due-alerts';
import { OrderSummary } from '@/features/checkout/summary/order-summary';
import { space, type } from '@/ui/look';
import { memo } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { ClassicTop } from './classic-top';
import { Additions, AllergenLink, NotesAction, RewardsStrip } from './entries';
import { OrderCard } from './order-card';
import { SmallPrint } from './small-print';
import type { Shown } from './steps';
import { Totals } from './totals';

/** The order from top to bottom. What is typed into a field or a sheet doesn't draw it again. */
export const Page = memo(function Page({
  classic,
  alerts,
  ...shown
}: Shown & { classic: boolean; alerts: SiteAlert[] }) {
  const { context, bill, steps } = shown;
  const due = (kind: string) => dueAlerts(alerts, { type: kind, siteId: context.site.id });
  return (
    <>
      {classic ? <ClassicTop {...shown} /> : <OrderCard {...shown} />}
      {context.company?.allergen_notice ? <AllergenLink centred={!classic} onPress={steps.showAllergens} /> : null}
      {context.site.accept_order_notes && <NotesAction {...shown} />}
      <Text role="heading" style={themed('checkout,alt_title', styles.title)}>
        {context.kiosk ? 'Review your order' : 'Order summary'}
      </Text>
      <OrderSummary cart={bill.cart} context={context} />
      <RewardsStrip {...shown} />
      <Additions {...shown} />
      <Totals {...shown} holidays={due('public_holiday_message')} />
      <SmallPrint isDelivered={isDelivery(context.orderType)} allergens={due('allergen_notice')} />
    </>
  );
});

const styles = StyleSheet.create({ title: { ...type.heading, marginTop: space.wide } });
