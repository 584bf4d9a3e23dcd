import React from 'react';
import { StyleSheet, View } from 'react-native';
import { chooseSite } from '@/core/catalogue/site';
import { positionOf } from '@/core/model/distance';
import { findById, sameId } from '@/core/model/id';
import { isAvailableAt } from '@/core/model/menu';
import { type Site, siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { callSite, showWayTo } from '@/core/sites/reach';
import { clearOrderItems } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { MapView } from '@/platform/map';
import { Icon } from '@/ui/icon';
import { colours, column, radius, space, touchSize, type } from '@/ui/look';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Touchable } from '@/ui/touchable';

const connector = connect(({ sites, selectedStore }: AppState, { storeID }: SceneProps<'storeInfo'>) => ({
  site: siteById(sites, storeID),
  selectedStore,
}));
type Props = ConnectedProps<typeof connector> & SceneProps<'storeInfo'>;

function confirmChangeStore(site: Site) {
  store.dispatch(clearOrderItems());
  void chooseSite(site);
}

function routeToCategory({ categories, routeToCategoryId, selectedStore }: Props) {
  const category = findById(categories, routeToCategoryId);
  if (!category) return;
  const allProducts = category.products ?? [];
  navigation.open('productItems', {
    categoryID: routeToCategoryId,
    categoryTitle: category.name,
    allProducts,
    products: allProducts.filter((product) => isAvailableAt(product, selectedStore)),
  });
}

/** A card about one site. Its button makes that the selected one, or opens a category of the menu. */
class StoreInfoCard extends React.Component<Props> {
  private sheet = React.createRef<SheetHandle>();

  componentDidMount() {
    if (!this.props.site) this.props.close();
  }

  render() {
    const { site, selectedStore, storeConfirmTitle, storeConfirmButtonText, message, close } = this.props;
    if (!site) return null;
    const isSelected = sameId(site.id, selectedStore);
    const opensCategory = this.props.routeToCategory !== null;
    const confirm = () => {
      close();
      if (opensCategory) routeToCategory(this.props);
      else confirmChangeStore(site);
    };
    return (
      <Sheet ref={this.sheet} centered onClosed={close} styles={layers}>
        <Place site={site} />
        <Sheet.Title style={styles.title}>{storeConfirmTitle ?? site.name}</Sheet.Title>
        {message ? <Sheet.Body>{message}</Sheet.Body> : <View style={styles.noMessage} />}
        <Sheet.Action
          title={(isSelected && storeConfirmButtonText) || 'Change store'}
          disabled={isSelected && !opensCategory}
          onPress={() => this.sheet.current?.close(confirm)}
        />
      </Sheet>
    );
  }
}

export const StoreInfoModal = connector(StoreInfoCard);

/** Some ten kilometres from top to bottom. */
const zoom = 11;

function Place({ site }: { site: Site }) {
  const position = positionOf(site);
  const button = (label: string, icon: string, onPress: () => void) => (
    <Touchable label={label} onPress={onPress} style={styles.button}>
      <Icon name={icon} size={18} color={colours.ink} />
    </Touchable>
  );
  return (
    <View style={styles.place}>
      <MapView
        still
        centre={position}
        zoom={zoom}
        markers={[{ id: String(site.id), position, label: site.name }]}
        style={StyleSheet.absoluteFill}
      />
      {site.phone ? button(`Call ${site.name}`, 'phone', () => callSite(site)) : null}
      {button(`Directions to ${site.name}`, 'location-arrow', () => showWayTo(site))}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { paddingVertical: 44 },
  card: { ...column, width: '88%' },
  place: {
    height: 150,
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: space.small,
    padding: space.medium,
    borderTopLeftRadius: radius.sheet,
    borderTopRightRadius: radius.sheet,
    overflow: 'hidden',
  },
  button: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colours.paper,
    boxShadow: `0 1px 4px ${colours.line}`,
  },
  title: { ...type.title, marginTop: space.wide },
  noMessage: { height: space.medium },
});

const layers = { panel: styles.card, screen: styles.screen };
