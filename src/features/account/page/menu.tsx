/*
 * Draws the account menu as a column of rows that open a screen, follow a theme link or call a
 * handler from the props. A signed-in customer's own rows come first, then the rows that guests
 * see too, then log-out and the terms. The menu holds no state: the parent passes the customer,
 * company and site, and says through `busy` which action is running. Theme settings, the company
 * and the site decide which of the optional rows appear.
 */
import { StyleSheet, View } from 'react-native';
import { type Company, offersCheckIn } from '@/core/model/company';
import type { Customer, SignedInCustomer } from '@/core/model/customer';
import type { Site } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { cardMethod } from '@/core/payments/payment-methods';
import { configured, isExactlyTrue, isTruthy, themed } from '@/core/theme';
import { themeLink } from '@/core/theme/links';
import { Divider } from '@/features/account/divider';
import { colours, column, radius, space } from '@/ui/look';
import { Row } from './row';

type Props = {
  user: SignedInCustomer;
  company: Company | null;
  site: Site;
  /** Some site delivers. */
  delivers: boolean;
  /**
   * One value serves both slow actions, so at most one of the two rows shows as waiting; null
   * means that neither runs.
   */
  busy: 'counter' | 'log-out' | null;
  addCode: () => void;
  checkIn: () => void;
  checkOut: () => void;
  /** Missing while it can't be done yet. */
  logOut?: () => void;
};

/**
 * A function and not a constant, so the theme is asked at each drawing instead of once when the
 * module loads.
 */
const hasSections = () => isTruthy('account_modal,show_section_divider');

/**
 * `user` is passed again after the spread because the check before it has narrowed its type to a
 * customer, which CustomersRows demands. For a guest nothing stands above the first divider, so it
 * is told that it comes first.
 */
export function Menu(props: Props) {
  const { user, busy, logOut } = props;
  // Without a link both the terms row and its divider are left out, so no line is left hanging at
  // the end.
  const openTerms = themeLink('app_terms');
  return (
    <View style={themed('account_modal,button_container,container', styles.menu)}>
      <View style={column}>
        {user && <CustomersRows {...props} user={user} />}
        <Divider first={!user} />
        <Row title="Notification history" icon="history" onPress={() => navigation.open('notifications')} />
        <Divider />
        <Row
          title="Notification preferences"
          icon="history"
          onPress={() => navigation.open('notificationPreferences')}
        />
        <Divider />
        {isExactlyTrue('account_modal,support') && (
          <Row title="Support" icon="history" onPress={() => navigation.open('support')} />
        )}
        {user && hasSections() && <Divider />}
        {user && (
          <Row
            title="Log out"
            icon="sign-out-alt"
            look="logout"
            leads={false}
            busy={busy === 'log-out'}
            onPress={logOut}
          />
        )}
        {openTerms && <Divider />}
        {openTerms && <Row title="Terms" look="terms" leads={false} onPress={openTerms} />}
      </View>
    </View>
  );
}

/**
 * The payments and address rows each carry the divider below them in one fragment, so hiding the
 * row hides its line as well. A site without `payment_methods` is handled as one with an empty
 * list.
 */
function CustomersRows({
  user,
  company,
  site,
  delivers,
  busy,
  addCode,
  checkIn,
  checkOut,
}: Props & { user: Customer }) {
  // Title, icon and handler are chosen together, so the row can't offer one thing and do the
  // other. With `checked_in` true it reads "Check out" and calls `checkOut`; `busy` of 'counter'
  // covers both directions.
  const counter = user.checked_in
    ? { title: 'Check out', icon: 'user-times', onPress: checkOut }
    : { title: 'Check in', icon: 'user-check', onPress: checkIn };
  return (
    <>
      <Row title="My orders" icon="shopping-cart" look="orders" onPress={() => navigation.open('orderHistory')} />
      {hasSections() && <Divider first />}
      {company?.referral_program && (
        <Row title="Refer a friend" icon="credit-card" look="code" onPress={() => navigation.open('referFriends')} />
      )}
      <Divider />
      <Row title="Add a code" icon="credit-card" look="code" onPress={addCode} />
      {hasSections() && <Divider />}
      {offersCheckIn(company) && user.phone !== '' && (
        <Row {...counter} look="checkin" leads={false} busy={busy === 'counter'} />
      )}
      {cardMethod(site.payment_methods ?? []) && (
        <>
          <Row
            title={configured('account_modal,payment_label', '') || 'Payments & credit'}
            icon="credit-card"
            look="payments"
            onPress={() => navigation.open('paymentsAndCredits')}
          />
          <Divider />
        </>
      )}
      {delivers && (
        <>
          <Row title="Saved addresses" icon="map-marker-alt" onPress={() => navigation.open('savedAddresses')} />
          <Divider />
        </>
      )}
      <Row title="My Profile" icon="user" onPress={() => navigation.open('customerDetails')} />
    </>
  );
}

/**
 * `flexGrow` lets the sheet take up free height in its parent, so the paper colour can reach
 * further down than a short list of rows.
 */
const styles = StyleSheet.create({
  menu: {
    flexGrow: 1,
    paddingTop: space.medium,
    borderTopLeftRadius: radius.sheet,
    borderTopRightRadius: radius.sheet,
    backgroundColor: colours.paper,
  },
});
