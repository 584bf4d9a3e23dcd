import { StyleSheet, View } from 'react-native';
import { isDelivery, type OrderTypeData } from '@/core/model/order-type';
import { type Site, siteOrderType } from '@/core/model/site';
import { reachedAddress, type SetupDraft } from '@/core/setup/draft';
import { typeDataOf } from '@/core/setup/order-type-data';
import { isTruthy, themed } from '@/core/theme';
import { TypeDataFields, Unavailable } from '@/features/order-setup/type-data';
import { column, space, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { AddAddress, AddressCard, SiteCard } from './cards';

type Props = {
  draft: SetupDraft;
  site: Site;
  sites: readonly Site[];
  onSitePress: () => void;
  onAddressPress: () => void;
  onTypeData: (orderTypeData: OrderTypeData) => void;
};

/** Where the order comes from or goes to, and what its type asks for. */
export function OrderDetails({ draft, site, sites, onSitePress, onAddressPress, onTypeData }: Props) {
  const { chosenType: orderType, orderTypeData } = draft;
  const offered = siteOrderType(site, orderType);
  const isBrought = isDelivery(orderType) && sites.some((each) => siteOrderType(each, orderType));
  const address = reachedAddress(draft, site);
  const siteCard = (
    <SiteCard site={site} orderType={orderType} onChange={sites.length === 1 ? undefined : onSitePress} />
  );

  return (
    <View style={styles.details}>
      <Label text={`${orderType.name?.toUpperCase() ?? ''} ${isBrought ? 'TO' : 'FROM'}`} />
      {!isBrought && siteCard}
      {isBrought && !address && <AddAddress onPress={onAddressPress} />}
      {isBrought && address && <AddressCard address={address} onPress={onAddressPress} />}
      {isBrought && address && isTruthy('store_selection_for_delivery') && (
        <>
          <Label text="FROM" />
          {siteCard}
        </>
      )}
      {offered && (
        <TypeDataFields
          key={offered.id}
          orderType={offered}
          typeData={typeDataOf(offered, orderTypeData)}
          onChange={(typeData) => onTypeData({ ...orderTypeData, [offered.id]: typeData })}
        />
      )}
      {!offered && !isDelivery(orderType) && <Unavailable orderType={orderType} />}
    </View>
  );
}

const Label = ({ text }: { text: string }) => (
  <Text style={themed('order_type_modal,section_label_text', styles.label)}>{text}</Text>
);

const styles = StyleSheet.create({
  // With room for one input, the tiles stay under the thumb from one type to the next.
  details: { ...column, minHeight: 230, paddingHorizontal: space.wide, paddingBottom: space.small },
  label: { ...type.caption, marginVertical: space.small, letterSpacing: 1 },
});
