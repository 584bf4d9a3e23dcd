import { useEffect, useState } from 'react';
import type { StatusBarStyle } from 'react-native';
import { checkIn, checkOut } from '@/core/loyalty/counter';
import { refreshStatuses } from '@/core/loyalty/status-levels';
import { customerId, type SignedInCustomer } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import { offersDelivery, siteById } from '@/core/model/site';
import { navigation } from '@/core/navigation';
import { refreshCustomer } from '@/core/session/customer';
import { logOut } from '@/core/session/log-out';
import { signInFirst } from '@/core/session/sign-in-first';
import type { AppState } from '@/core/state/app-state';
import { configured } from '@/core/theme';
import { useLastCustomer } from '@/features/account/last-customer';
import { useInView } from '@/ui/in-view';
import { useLifetime } from '@/ui/lifetime';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { StatusBarLook } from '@/ui/status-bar';
import { Footer } from './footer';
import { Frame } from './frame';
import { Header } from './header';
import { Menu } from './menu';

const connector = connect(({ user, company, statuses, sites, selectedStore }: AppState) => ({
  user,
  company,
  statuses,
  site: siteById(sites, selectedStore),
  delivers: sites.some(offersDelivery),
}));

type Props = ConnectedProps<typeof connector> & {
  /** A page of the tabs can't be left. */
  leave?: () => void;
  /** For somebody who wants to use what a code gave them. */
  startOrder: () => void;
};

/** Milliseconds until the backend's record shows a check-in, and for which a log-out is seen to happen. */
const counterTime = 1000;
const farewell = 2000;

/** The customer's name and standing, and the ways to all that is theirs. */
function Page({ user: stored, company, statuses, site, delivers, leave, startOrder }: Props) {
  const life = useLifetime();
  const inView = useInView();
  const [busy, setBusy] = useState<'counter' | 'log-out' | null>(null);
  const user = useLastCustomer(stored, busy === 'log-out');
  const isRefreshed = useRefresh(stored);
  if (!site) return null;

  const tellCounter = async (tell: typeof checkIn) => {
    setBusy('counter');
    await tell(String(site.id));
    await new Promise((resolve) => setTimeout(resolve, counterTime));
    await refreshCustomer();
    setBusy(null);
  };

  const pressLogOut = async () => {
    setBusy('log-out');
    if (!(await logOut())) return setBusy(null);
    life.after(farewell, () => {
      setBusy(null);
      leave?.();
    });
  };

  const signIn = async () => {
    if (await signInFirst('PROFILE')) await refreshCustomer();
  };

  const addCode = async () => {
    if ((await navigation.ask('code', { from: 'account' })) === 'order') startOrder();
  };

  const status = user ? statuses.find(({ id }) => sameId(id, user.status_id)) : undefined;
  return (
    <Frame
      user={user}
      leave={leave}
      busy={busy !== null}
      header={<Header user={user} status={status} site={site} signIn={signIn} leave={leave} />}
    >
      {inView && <AccountStatusBar user={user} />}
      <Menu
        user={user}
        company={company}
        site={site}
        delivers={delivers}
        busy={busy}
        addCode={addCode}
        checkIn={() => tellCounter(checkIn)}
        checkOut={() => tellCounter(checkOut)}
        logOut={isRefreshed ? pressLogOut : undefined}
      />
      <Footer />
    </Frame>
  );
}

export const AccountPage = connector(Page);

/** Fetches the customer and the levels, at first and for whoever signs in. Answers whether that has ended for this one. */
function useRefresh(user: SignedInCustomer) {
  const id = customerId(user);
  const [refreshedFor, setRefreshedFor] = useState<typeof id>(null);
  useEffect(() => {
    let holds = true;
    void refreshStatuses();
    void refreshCustomer().then(() => holds && setRefreshedFor(id));
    return () => {
      holds = false;
    };
  }, [id]);
  return refreshedFor === id;
}

function AccountStatusBar({ user }: { user: SignedInCustomer }) {
  const ofStatus = <T,>(key: string) =>
    user ? configured<T | undefined>(`account,status_bar,${key}_${user.status_id}`, undefined) : undefined;
  return (
    <StatusBarLook
      of="account"
      barStyle={ofStatus<StatusBarStyle>('style')}
      background={ofStatus<string>('background')}
    />
  );
}
