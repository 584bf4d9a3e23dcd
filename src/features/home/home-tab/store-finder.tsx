import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { chooseSite } from '@/core/catalogue/site';
import { sameId } from '@/core/model/id';
import { orderKind } from '@/core/model/order-type';
import { type Site, streetAddress } from '@/core/model/site';
import { sitesAround } from '@/core/sites/around';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { isSiteOpenNow } from '@/features/menu/status-header/open-now';
import { fonts } from '@/ui/fonts';
import { Icon } from '@/ui/icon';
import { colours, radius, rowTexts, space, textSize, type, wrappingRow } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { useServerTime } from '@/ui/server-time';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** The customer's store; until they have one, the stores to choose from. */
export function StoreFinder() {
  const sites = useSelector((state: AppState) => state.sites);
  const selectedStore = useSelector((state: AppState) => state.selectedStore);
  const hasChosen = useSelector((state: AppState) => state.userSelectedLocalStore);
  const hasCart = useSelector((state: AppState) => state.orderItems.length > 0);
  const [isChoosing, setChoosing] = useState(false);
  const around = sitesAround(sites);
  const isSettled = hasChosen || around.length === 1;
  const hasList = isChoosing || !isSettled;
  const shown = hasList ? around : sites.filter(({ id }) => sameId(id, selectedStore));
  // What is in the cart belongs to its store: the menu changes both together.
  const canChange = !hasList && around.length > 1 && !hasCart;

  const choose = (site: Site) => {
    void chooseSite(site, { settles: true });
    setChoosing(false);
  };

  return (
    <View style={styles.stores}>
      <View style={styles.heading}>
        <Text role="heading" style={themed('home_tab,heading_text', styles.headingText)}>
          {hasList ? 'Find your store' : 'Your store'}
        </Text>
        {canChange && (
          <Touchable label="Change store" onPress={() => setChoosing(true)} hitSlop={12}>
            <Text style={themed('home_tab,link_text', styles.link)}>Change</Text>
          </Touchable>
        )}
      </View>
      {shown.map((site) => (
        <StoreCard
          key={site.id}
          site={site}
          isChosen={isChoosing && sameId(site.id, selectedStore)}
          onPress={hasList ? () => choose(site) : undefined}
        />
      ))}
    </View>
  );
}

type StoreCardProps = { site: Site; isChosen: boolean; onPress?: () => void };

function StoreCard({ site, isChosen, onPress }: StoreCardProps) {
  const kind = useSelector((state: AppState) => orderKind(state.customerOrderOptions.orderType)) ?? 'pickup';
  const serverTime = useServerTime();
  const isOpen = isSiteOpenNow(site, kind, serverTime ?? Math.floor(Date.now() / 1000));
  const content = (
    <>
      <Photo uri={site.image} icon="store" style={styles.picture} />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={themed('home_tab,store,name_text', styles.name)}>
          {site.name}
        </Text>
        <Text numberOfLines={1} style={themed('home_tab,store,address_text', styles.address)}>
          {streetAddress(site)}
        </Text>
        <Text style={themed('home_tab,store,status_text', isOpen ? styles.open : styles.closed)}>
          {isOpen ? 'Open now' : 'Closed now'}
        </Text>
      </View>
      {isChosen && (
        <View role="img" aria-label="Your store">
          <Icon name="check" size={20} style={themed('home_tab,store,icon')} />
        </View>
      )}
    </>
  );
  const look = themed('home_tab,store,container', styles.store);
  return onPress ? (
    <Touchable onPress={onPress} style={look}>
      {content}
    </Touchable>
  ) : (
    <View style={look}>{content}</View>
  );
}

const styles = StyleSheet.create({
  stores: { gap: space.medium },
  heading: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between' },
  headingText: type.heading,
  link: { fontFamily: fonts.semiBold, fontSize: textSize.body, color: colours.ink },
  store: {
    ...wrappingRow,
    gap: space.large,
    padding: space.medium,
    paddingRight: space.large,
    borderRadius: radius.large,
    backgroundColor: colours.paper,
  },
  picture: { width: 96, height: 80, borderRadius: radius.medium, backgroundColor: colours.tint },
  texts: { ...rowTexts, gap: space.hair },
  name: type.strong,
  address: type.detail,
  open: { ...type.label, color: colours.success },
  closed: { ...type.label, color: colours.inkSoft },
});
