import React from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id } from '@/core/model/id';
import type { OrderType } from '@/core/model/order-type';
import type { Site } from '@/core/model/site';
import type { SceneProps } from '@/core/navigation/scenes';
import { devicePosition } from '@/core/sites/device-position';
import { type ListedSite, listedSites, orderTypesOf } from '@/core/sites/finding';
import { distanceText, nearestFirst } from '@/core/sites/nearest';
import { sitesDeliveringTo } from '@/core/sites/zones';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import type { Position } from '@/platform/location/contract';
import { List } from '@/ui/form';
import { haptic } from '@/ui/haptic';
import { column, space, type } from '@/ui/look';
import { easeNextLayout } from '@/ui/motion/layout';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { homeBarHeight } from '@/ui/screen-edges';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { DownButton, fullSheetTop } from '@/ui/sheet/down-button';
import { Text } from '@/ui/text';
import { Filters } from './filters';
import { NoResults, SearchBox } from './search';
import { SiteRow } from './site-row';

const connector = connect(({ sites }: AppState) => ({ sites }));

type Props = ConnectedProps<typeof connector> & SceneProps<'siteSelector'> & { selectedSite?: Site };

type State = { searchText: string; filter: OrderType | null; position: Position | null; siteSelectedInList: Id | null };

const list = 'order_type_modal,site_list';

/** The stores as a list, the nearest first. */
class StoreList extends React.Component<Props, State> {
  state: State = { searchText: '', filter: null, position: null, siteSelectedInList: null };
  private sheet = React.createRef<SheetHandle>();

  componentDidMount() {
    void devicePosition().then((position) => this.setState({ position }));
  }

  private expand = (site: Site) => {
    easeNextLayout();
    this.setState({ siteSelectedInList: site.id });
  };

  private select = (site: Site) => {
    haptic('impactLight');
    this.sheet.current?.close(() => this.props.close(site));
  };

  private renderRow = ({ item }: { item: ListedSite }) => (
    <SiteRow
      {...item}
      distance={distanceText(this.state.position, item.site)}
      isExpanded={item.site.id === this.state.siteSelectedInList}
      onExpand={this.expand}
      onSelect={this.select}
    />
  );

  render() {
    const { sites, selectedSite, forDelivery, close } = this.props;
    const { searchText, filter, position } = this.state;
    const delivering = sitesDeliveringTo(sites, forDelivery?.to?.coords);
    const rows = listedSites(nearestFirst(sites, position), { current: selectedSite, searchText, filter, delivering });

    return (
      <Sheet ref={this.sheet} label="Our Stores" onClosed={() => close()} maxHeight={1} tall avoidKeyboard={false}>
        <View style={themed(`${list},header,container`, styles.header)}>
          <Text role="heading" style={themed(['account_modal,title_text', `${list},header,title_text`], styles.title)}>
            Our Stores
          </Text>
          <Text style={themed(`${list},header,alternative_title_text`, styles.otherTitle)}>Choose your store</Text>
        </View>
        {!forDelivery && (
          <SearchBox
            placeholder="Search for a location"
            value={searchText}
            onChangeText={(searchText) => this.setState({ searchText, siteSelectedInList: null })}
            style={styles.search}
          />
        )}
        <Filters types={orderTypesOf(sites)} chosen={filter} onChoose={(filter) => this.setState({ filter })} />
        <List
          items={rows}
          keyExtractor={({ site }) => String(site.id)}
          renderItem={this.renderRow}
          renderScrollComponent={(area) => <Sheet.Body {...area} />}
          keyboardDismissMode="on-drag"
          empty={<NoResults searchText={searchText} />}
          contentContainerStyle={themed(`${list},scroll_container`, styles.rows)}
        />
        <DownButton onPress={() => this.sheet.current?.close()} />
      </Sheet>
    );
  }
}

export const StoreSelectorModal = connector(StoreList);

const title = { ...type.heading, textAlign: 'center' } as const;

const styles = StyleSheet.create({
  header: { height: 64, marginTop: fullSheetTop, justifyContent: 'center' },
  title,
  otherTitle: { ...title, display: 'none' },
  search: { ...column, paddingHorizontal: space.wide },
  rows: { ...column, paddingBottom: space.wide + homeBarHeight },
});
