import React from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { api } from '@/core/backend';
import { siteAlerts } from '@/core/catalogue/alerts';
import { preparedOrder } from '@/core/checkout/prepared-order';
import { Lifetime } from '@/core/lifetime/lifetime';
import { Live } from '@/core/lifetime/live';
import type { SiteAlert } from '@/core/model/company';
import { sameId } from '@/core/model/id';
import { isDelivery, type OrderType } from '@/core/model/order-type';
import { type Site, siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { canSave, imposedChange, reachedAddress, type SetupDraft, typeIfLeft, visibleTypes } from '@/core/setup/draft';
import { dropDraft, moveDraft, openDraft, removalNotice, saveOrderSetup } from '@/core/setup/order-setup';
import { orderTypesOf } from '@/core/sites/finding';
import { readZonesAhead } from '@/core/sites/zones';
import type { AppState } from '@/core/state/app-state';
import { isTruthy } from '@/core/theme';
import { dueAlerts } from '@/core/time/due-alerts';
import { FieldsBody } from '@/features/order-setup/type-data/fields-body';
import { haptic } from '@/ui/haptic';
import { space } from '@/ui/look';
import { easeNextLayout } from '@/ui/motion/layout';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { AlertModal, MessageModal, Sheet, type SheetHandle } from '@/ui/sheet';
import { BottomBar } from './bottom-bar';
import { Greeting } from './greeting';
import { OrderDetails } from './order-details';
import { OrderTypeTiles } from './tiles';

const connector = connect((state: AppState) => ({
  company: state.company,
  sites: state.sites,
  site: siteById(state.sites, state.selectedStore),
  user: state.user,
  hasAddresses: Boolean((state.user || null)?.addresses?.length),
  hasOrdered: state.orderHistory.length > 0,
  fromQrLanding: Boolean(state.customerOrderOptions.fromQrLanding),
  typeFromLastVisit: state.typeFromLastVisit,
}));

type Props = ConnectedProps<typeof connector> & SceneProps<'orderType'> & { opened: SetupDraft };

type State = {
  draft: SetupDraft;
  alerts: SiteAlert[];
  /** What the customer still has to read before a delivery is saved. */
  unread: SiteAlert[];
  /** Why the order type was changed, or what the save took out of the cart. */
  notice: { title: string; body: string } | null;
  isSaved: boolean;
};

/** Checkout may have heard from the store since the list of all stores came. */
function asCheckoutKnows(site: Site) {
  const known = preparedOrder()?.site;
  return known && sameId(known.id, site.id) ? known : site;
}

/** How, where and to which address or table the customer wants to order. */
class OrderTypeSheet extends React.Component<Props> {
  private life = new Lifetime();
  private live = new Live<State>(
    { draft: this.props.opened, alerts: siteAlerts.get(), unread: [], notice: null, isSaved: false },
    () => this.forceUpdate(),
  );
  private sheet = React.createRef<SheetHandle>();
  private body = React.createRef<ScrollView>();

  componentDidMount() {
    readZonesAhead(this.props.sites, this.life);
    if (this.draft.address || isDelivery(this.draft.chosenType)) void this.refreshAlerts();
  }

  componentWillUnmount() {
    this.life.end();
  }

  private get draft() {
    return this.live.get().draft;
  }

  private get site() {
    return this.props.site ?? this.draft.openingSite;
  }

  private async refreshAlerts() {
    const { company } = this.props;
    const alerts = company && (await api.getAlerts(company.id));
    if (Array.isArray(alerts) && !this.life.ended) this.live.set({ alerts });
  }

  private chooseType = (chosenType: OrderType) => {
    haptic('impactLight');
    easeNextLayout();
    this.live.change('draft', { chosenType });
    this.life.after(50, () => this.body.current?.scrollTo({ y: 0 }));
    if (isDelivery(chosenType)) void this.refreshAlerts();
  };

  private async moveTo(site: Site) {
    const change = imposedChange(site, this.draft);
    if (change) this.live.change('draft', { chosenType: change.imposedType, imposedType: change.imposedType });
    await moveDraft(this.draft, site);
    if (!this.life.ended) this.live.set({ notice: change });
  }

  private showSiteList = async () => {
    const { chosenType, address } = this.draft;
    const isForDelivery = isDelivery(chosenType) && isTruthy('store_selection_for_delivery');
    const forDelivery = isForDelivery ? { to: address } : undefined;
    const site = await navigation.ask('siteSelector', { forDelivery }, this.life);
    if (site && !sameId(site.id, this.site.id)) await this.moveTo(site);
  };

  private askAddress = async () => {
    const found = await (this.props.hasAddresses
      ? navigation.ask('savedAddressesModal', { current: reachedAddress(this.draft, this.site) }, this.life)
      : navigation.ask('addAddressModal', {}, this.life));
    if (!found) return;
    this.live.change('draft', { address: found.details });
    if (!sameId(found.site.id, this.site.id)) await this.moveTo(found.site);
  };

  private confirm = () => {
    const due = dueAlerts(this.live.get().alerts, { type: 'alert_on_delivery_confirm', siteId: this.site.id });
    this.saveAfter(isDelivery(this.draft.chosenType) ? due : []);
  };

  private saveAfter(unread: SiteAlert[]) {
    this.live.set({ unread });
    if (unread.length > 0 || this.sheet.current?.closing) return;
    const notice = removalNotice();
    void saveOrderSetup(this.draft);
    if (notice) this.live.set({ notice, isSaved: true });
    else this.leave('saved');
  }

  private closeNotice = () => {
    this.live.set({ notice: null });
    if (this.live.get().isSaved) this.leave('saved');
  };

  private leave = (answer: 'saved' | 'reorder') => this.sheet.current?.close(() => this.props.close(answer));

  private openReorder = () => this.leave('reorder');

  private cancel = async () => {
    await dropDraft(this.draft);
    this.props.close();
  };

  render() {
    const { sites, user, hasOrdered, fromQrLanding, typeFromLastVisit, newOrder = false } = this.props;
    const everyType = typeFromLastVisit || (this.props.everyType ?? newOrder);
    const { draft, site } = this;
    const { unread, notice } = this.live.get();
    const [alert, ...laterAlerts] = unread;
    const canReorder = Boolean(user) && this.props.canReorder !== false;
    const hasReorderTab = canReorder && hasOrdered && isTruthy('order_type_modal,show_quick_reorder_tab');
    const isLocked = !everyType && typeIfLeft(draft).hide_others_when_selected === true;

    return (
      <>
        <Sheet ref={this.sheet} label="Order type" cancelable={!newOrder} onClosed={this.cancel}>
          <FieldsBody ref={this.body}>
            {newOrder ? (
              <Greeting name={user ? user.first_name : ''} onReorder={canReorder ? this.openReorder : undefined} />
            ) : (
              <View style={styles.top} />
            )}
            <OrderTypeTiles
              types={visibleTypes(orderTypesOf(sites), typeIfLeft(draft), { everyType, fromQrLanding })}
              chosen={draft.chosenType}
              site={asCheckoutKnows(site)}
              onChoose={this.chooseType}
              onReorder={hasReorderTab && !isLocked ? this.openReorder : undefined}
            />
            <OrderDetails
              draft={draft}
              site={site}
              sites={sites}
              onSitePress={this.showSiteList}
              onAddressPress={this.askAddress}
              onTypeData={(orderTypeData) => this.live.change('draft', { orderTypeData })}
            />
          </FieldsBody>
          <BottomBar
            title={newOrder ? 'Start order' : 'Confirm'}
            disabled={!canSave(draft, site)}
            onPress={this.confirm}
          />
        </Sheet>
        {notice && (
          <MessageModal
            title={notice.title}
            body={notice.body}
            primaryButtonText="Dismiss"
            onClose={this.closeNotice}
          />
        )}
        {alert && (
          <AlertModal
            key={alert.id}
            title={alert.name}
            body={alert.message}
            image={alert.image}
            primaryButtonText={alert.button_text || 'Continue'}
            onConfirmAction={() => this.saveAfter(laterAlerts)}
            onClose={() => this.live.set({ unread: [] })}
          />
        )}
      </>
    );
  }
}

const ConnectedSheet = connector(OrderTypeSheet);

/** Without a site there is nothing to set up. */
export function OrderTypeModal(props: SceneProps<'orderType'>) {
  const [opened] = React.useState(openDraft);
  React.useEffect(() => {
    if (!opened) props.close();
  });
  return opened && <ConnectedSheet {...props} opened={opened} />;
}

const styles = StyleSheet.create({ top: { height: space.medium } });
