import { StyleSheet, View } from 'react-native';
import type { DeliveryDetails } from '@/core/model/address';
import type { OrderType } from '@/core/model/order-type';
import { type Site, streetAddress } from '@/core/model/site';
import { addressLines } from '@/core/setup/addresses';
import { callSite } from '@/core/sites/reach';
import { themed, themeImage } from '@/core/theme';
import { ChangeLink } from '@/features/order-setup/change-link';
import { Icon } from '@/ui/icon';
import { colours, radius, rowTexts, space, type, wrappingRow } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

const siteCard = 'order_type_modal,site_card';
const addressCard = 'order_type_modal,delivery_details';
const addCard = 'order_type_modal,add_delivery_location';

function Sign({ asset, theme }: { asset: string; theme: string }) {
  const source = themeImage(asset);
  return source && <Picture source={source} contentFit="contain" style={themed(theme, styles.sign)} />;
}

type SiteCardProps = {
  site: Site;
  orderType: OrderType;
  /** None where there is no other site. */
  onChange?: () => void;
};

export const SiteCard = ({ site, orderType, onChange }: SiteCardProps) => (
  <Touchable
    role={onChange ? 'link' : 'group'}
    label={onChange ? `${site.name}, change store` : site.name}
    onPress={onChange}
    activeOpacity={onChange ? undefined : 1}
    style={themed(`${siteCard},container`, styles.card)}
  >
    {site.image ? <Picture uri={site.image} style={themed(`${siteCard},image`, styles.picture)} /> : null}
    <Sign asset="pickup_icon" theme={`${siteCard},icon`} />
    <View style={styles.texts}>
      <Text style={themed(`${siteCard},order_type_text`, styles.hidden)}>{`${orderType.name} from`}</Text>
      <Text numberOfLines={2} style={themed(`${siteCard},title_text`, type.strong)}>
        {site.name}
      </Text>
      <Text numberOfLines={2} style={themed(`${siteCard},address_text`, type.detail)}>
        {streetAddress(site)}
      </Text>
      {site.phone ? (
        <Touchable
          label={`Call ${site.phone}`}
          onPress={() => callSite(site)}
          hitSlop={phoneReach}
          style={styles.phone}
        >
          <Text style={themed(`${siteCard},phone_text`, styles.phoneText)}>{site.phone}</Text>
        </Touchable>
      ) : null}
    </View>
    {onChange && <ChangeLink />}
  </Touchable>
);

/** Not upwards: a finger on the card's middle would call the store. */
const phoneReach = { bottom: 20 };

export function AddressCard({ address, onPress }: { address: DeliveryDetails; onPress: () => void }) {
  const { title, detail } = addressLines(address);
  return (
    <Touchable onPress={onPress} style={themed(`${addressCard},container`, styles.card)}>
      <Sign asset="location_icon" theme={`${addressCard},icon`} />
      <View style={styles.texts}>
        {title ? <Text style={themed(`${addressCard},title_text`, type.strong)}>{title}</Text> : null}
        <Text style={themed(`${addressCard},body_text`, type.detail)}>{detail}</Text>
      </View>
      <ChangeLink />
    </Touchable>
  );
}

export const AddAddress = ({ onPress }: { onPress: () => void }) => (
  <Touchable onPress={onPress} style={[styles.card, themed(`${addCard},container`, styles.empty)]}>
    <Icon name="plus" size={20} color={colours.ink} style={themed(`${addCard},icon`)} />
    <Text style={themed(`${addCard},text`, type.strong)}>Add delivery location</Text>
  </Touchable>
);

const styles = StyleSheet.create({
  card: {
    minHeight: 100,
    ...wrappingRow,
    gap: space.medium,
    marginBottom: space.small,
    paddingVertical: space.medium,
    paddingLeft: space.large,
    borderWidth: 1,
    borderColor: colours.line,
    borderRadius: radius.large,
  },
  empty: { justifyContent: 'center', paddingRight: space.large, borderStyle: 'dashed', borderColor: colours.inkFaint },
  picture: { width: 48, height: 48, borderRadius: radius.round, backgroundColor: colours.tint },
  sign: { width: 32, height: 32 },
  texts: { ...rowTexts, gap: space.hair },
  hidden: { ...type.caption, display: 'none' },
  phone: { alignSelf: 'flex-start' },
  phoneText: { ...type.detail, textDecorationLine: 'underline' },
});
