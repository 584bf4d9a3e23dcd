import React from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { lruMemoize } from 'reselect';
import { Lifetime } from '@/core/lifetime/lifetime';
import { type Point, positionOf } from '@/core/model/distance';
import { type Id, sameId } from '@/core/model/id';
import { countryOf, type Site } from '@/core/model/site';
import { sitesAround } from '@/core/sites/around';
import { devicePosition } from '@/core/sites/device-position';
import { matching } from '@/core/sites/finding';
import { hasPosition, nearestFirst } from '@/core/sites/nearest';
import type { AppState } from '@/core/state/app-state';
import { inKiosk } from '@/core/state/in-kiosk';
import ThemeMethods, { configured, isTruthy, themed } from '@/core/theme';
import { haptics } from '@/platform/haptics';
import { ClearOfKeyboard } from '@/platform/keyboard';
import type { Position } from '@/platform/location/contract';
import { MapView } from '@/platform/map';
import type { MapHandle, MapMarker, MapStyleRule } from '@/platform/map/contract';
import { places } from '@/platform/places';
import { colours, space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { statusBarHeight } from '@/ui/screen-edges';
import { StatusBarLook } from '@/ui/status-bar';
import { coveredByCard, ListCard, type ListCardHandle } from './list-card';
import { defaultMapStyle, readMapStyle } from './map-style';
import { SearchBox } from './search';

const connector = connect((state: AppState) => ({ sites: state.sites, inKiosk: inKiosk(state) }));

type Props = ConnectedProps<typeof connector> & {
  /** It begins highlighted, and first in the list. */
  selectedSite?: Site;
  onChangeSite: (site: Site) => void;
  /** Its host's close button stands before the search box. */
  besideCloseButton?: boolean;
};

type State = {
  searchText: string;
  /** The list begins with the site that is nearest to this. */
  sortedFrom: Point | null;
  /** Distances are from here: the device, or a place that was searched for. */
  reference: Position | null;
  device: Position | null;
  highlighted: Id | null;
  isExpanded: boolean;
  rules: MapStyleRule[];
};

const shortestSearch = 3;

const markerOf = (site: Site, highlighted: boolean): MapMarker => ({
  id: String(site.id),
  position: positionOf(site),
  label: site.name,
  picture: ThemeMethods.getAsset(highlighted ? 'map_marker_border' : 'mapMarker') || undefined,
  highlighted,
});

/** The stores on a map, with a card that lists them. */
class StoreMap extends React.Component<Props, State> {
  state: State = {
    searchText: '',
    sortedFrom: this.props.selectedSite ?? null,
    reference: null,
    device: null,
    highlighted: this.props.selectedSite?.id ?? null,
    isExpanded: false,
    rules: defaultMapStyle,
  };
  private life = new Lifetime();
  private map = React.createRef<MapHandle>();
  private card = React.createRef<ListCardHandle>();

  private sortOnce = lruMemoize(nearestFirst<Site>);

  private sorted = () => this.sortOnce(this.props.sites, this.state.sortedFrom);

  componentDidMount() {
    void devicePosition().then(this.sortSitesByUserLocation);
    void readMapStyle().then((rules) => this.setState({ rules }));
    const keyboard = Keyboard.addListener('keyboardWillChangeFrame', () => this.setState({ isExpanded: false }));
    this.life.add(() => keyboard.remove());
  }

  componentWillUnmount() {
    this.life.end();
  }

  private sortSitesByUserLocation = (device: Position | null) => {
    if (!device) return;
    this.setState({ device, reference: device });
    if (!this.props.selectedSite) this.sortSitesByCoordinates(device);
  };

  private sortSitesByCoordinates(point: Point) {
    if (hasPosition(point)) this.setState({ sortedFrom: point }, () => this.card.current?.showRow(0));
  }

  /** A text that names no store is taken for a place. */
  private onChangeSearchText = async (searchText: string) => {
    this.setState({ searchText });
    if (searchText.length < shortestSearch) return;
    this.setState({ isExpanded: true });
    const match = this.sorted().find(matching(searchText));
    if (match) return this.sortSitesByCoordinates(match);

    const place = await places.geocode(searchText, countryOf(sitesAround(this.props.sites).at(0)));
    if (!place || this.life.ended || this.state.searchText !== searchText) return;
    this.setState({ reference: place });
    this.sortSitesByCoordinates(place);
  };

  private showSite = (id: string) => {
    const position = this.sorted().findIndex((site) => sameId(site.id, id));
    this.map.current?.moveTo(positionOf(this.sorted()[position]));
    this.setState({ highlighted: id, searchText: '' });
    this.card.current?.showRow(position);
  };

  private choose = (site: Site) => {
    if (isTruthy('haptic_feedback_enabled')) void haptics.play('impactLight');
    this.props.onChangeSite(site);
  };

  render() {
    const { searchText, reference, device, highlighted, isExpanded, rules } = this.state;
    const sites = this.sorted();
    const placed = sites.filter((site) => hasPosition(site));
    const centre = reference ?? placed.at(0);

    return (
      <Motion movement="fadeIn" style={themed('map_store_selector_modal,container', styles.view)}>
        <StatusBarLook />
        <ClearOfKeyboard style={styles.whole}>
          <SearchBox
            placeholder={configured('order_type_modal,search_placeholder', 'Search for a store')}
            value={searchText}
            onChangeText={this.onChangeSearchText}
            style={[styles.search, this.props.besideCloseButton && styles.besideButton]}
          />
          <View style={styles.whole}>
            {centre && (
              <MapView
                ref={this.map}
                centre={positionOf(centre)}
                zoom={13}
                markers={placed.map((site) => markerOf(site, sameId(site.id, highlighted)))}
                onMarkerPress={this.showSite}
                device={device}
                rules={rules}
                coveredBelow={coveredByCard}
                drawsMarkersOnce={this.props.inKiosk}
                style={styles.whole}
              />
            )}
            <ListCard
              ref={this.card}
              sites={sites}
              reference={reference}
              searchText={searchText}
              isExpanded={isExpanded}
              onToggle={() => this.setState({ isExpanded: !isExpanded })}
              onChoose={this.choose}
            />
          </View>
        </ClearOfKeyboard>
      </Motion>
    );
  }
}

export const StoreSelectorMapView = connector(StoreMap);

const styles = StyleSheet.create({
  view: { flex: 1, backgroundColor: colours.paper },
  whole: { flex: 1 },
  search: { marginTop: statusBarHeight, paddingVertical: space.small, paddingHorizontal: space.large },
  besideButton: { marginTop: 0, paddingLeft: 68 },
});
