import React from 'react';
import { StyleSheet, View } from 'react-native';
import { chooseSite } from '@/core/catalogue/site';
import { Lifetime } from '@/core/lifetime/lifetime';
import { type Id, sameId } from '@/core/model/id';
import type { Site } from '@/core/model/site';
import { signInFirst } from '@/core/session/sign-in-first';
import { devicePosition } from '@/core/sites/device-position';
import { distanceText, nearestFirst } from '@/core/sites/nearest';
import type { AppState } from '@/core/state/app-state';
import { configured, themed } from '@/core/theme';
import { Fields, StepHeader, StepLine } from '@/features/sign-in/blocks';
import type { Position } from '@/platform/location/contract';
import { AskInView } from '@/ui/ask-in-view';
import { fonts } from '@/ui/fonts';
import { Field, List } from '@/ui/form';
import { haptic } from '@/ui/haptic';
import { Icon } from '@/ui/icon';
import { colours, column, space, type } from '@/ui/look';
import { easeNextLayout } from '@/ui/motion/layout';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { homeBarHeight, statusBarHeight } from '@/ui/screen-edges';
import { Sheet } from '@/ui/sheet';
import { StatusBarLook } from '@/ui/status-bar';
import { Text } from '@/ui/text';
import { StoreRow } from './store-row';

const connector = connect(({ sites, user }: AppState) => ({ sites, isSignedIn: user !== false }));

type Props = ConnectedProps<typeof connector> & { onChosen: () => void; onClose: () => void };

type State = { userCoords: Position | null; searchText: string; siteSelectedInList: Id | null; changingSite: boolean };

const matches = ({ name, address, city }: Site, text: string) =>
  text === '' || [name, address, city].some((each) => each?.toLowerCase().includes(text.toLowerCase()));

/** The last step of a first start: the customer chooses their own store. */
class StoreSelector extends React.Component<Props, State> {
  state: State = { userCoords: null, searchText: '', siteSelectedInList: null, changingSite: false };
  private life = new Lifetime();

  async componentDidMount() {
    this.setState({ userCoords: await devicePosition() });
  }

  componentWillUnmount() {
    this.life.end();
  }

  private tap = ({ id }: Site) => {
    easeNextLayout();
    this.setState({ siteSelectedInList: id });
  };

  private choose = async (site: Site) => {
    haptic('impactLight');
    this.setState({ changingSite: true });
    await chooseSite(site, { settles: true });
    if (!this.life.ended) this.props.onChosen();
  };

  render() {
    const { userCoords, searchText, siteSelectedInList, changingSite } = this.state;
    const sites = nearestFirst(this.props.sites, userCoords).filter((site) => matches(site, searchText));
    return (
      <Sheet
        tall
        maxHeight={1}
        draggable={false}
        // Behind it stands the phone number, where a customer would have to sign in anew.
        cancelable={!this.props.isSignedIn}
        busy={changingSite}
        styles={sheet}
        onClosed={this.props.onClose}
      >
        <StatusBarLook />
        {this.props.isSignedIn && <AskInView ask={() => signInFirst()} />}
        <StepHeader title="Select your local" />
        <StepLine>So we can tailor your ordering experience.</StepLine>
        <Search text={searchText} onChange={(text) => this.setState({ searchText: text, siteSelectedInList: null })} />
        <List
          items={sites}
          extraData={this.state}
          keyExtractor={({ id }, position) => String(id ?? position)}
          renderScrollComponent={(props) => <Sheet.Body {...props} />}
          style={themed('order_type_modal,site_list,scroll_container')}
          contentContainerStyle={styles.list}
          empty={<NoResults text={searchText} />}
          renderItem={({ item: site }) => (
            <StoreRow
              site={site}
              distance={distanceText(userCoords, site)}
              isTapped={siteSelectedInList !== null && sameId(site.id, siteSelectedInList)}
              changingSite={changingSite}
              onTap={() => this.tap(site)}
              onChoose={() => this.choose(site)}
            />
          )}
        />
      </Sheet>
    );
  }
}

export const OnboardingStoreSelectorModal = connector(StoreSelector);

const Search = ({ text, onChange }: { text: string; onChange: (text: string) => void }) => (
  <Fields>
    <Field
      label="Search for a store"
      kind="search"
      value={text}
      onChangeText={onChange}
      placeholderTextColor={configured('order_type_modal,search_placeholder_color', '#C7CBD5')}
      before={<Icon name="search" style={themed('order_type_modal,site_list,search,icon', styles.searchIcon)} />}
      styles={{ box: themed('order_type_modal,site_list,search,container') }}
    />
  </Fields>
);

const NoResults = ({ text }: { text: string }) => (
  <View>
    {text !== '' && (
      <Text style={themed('order_type_modal,site_list,no_results,text', styles.noResults)}>
        {'No results for '}
        <Text style={themed('order_type_modal,site_list,no_results,text_bold', styles.searched)}>{text}</Text>
      </Text>
    )}
  </View>
);

const sheet = StyleSheet.create({
  panel: { paddingTop: statusBarHeight, borderTopLeftRadius: 0, borderTopRightRadius: 0 },
});

const styles = StyleSheet.create({
  searchIcon: { marginLeft: space.large, fontSize: 18, color: colours.inkSoft },
  list: { ...column, paddingTop: space.small, paddingBottom: space.wide + homeBarHeight },
  noResults: { ...type.body, margin: space.wide, textAlign: 'center' },
  searched: { fontFamily: fonts.bold },
});
