import { loadHome } from '@/app/first-screen/loaded-later';
import { api } from '@/core/backend';
import { siteAlerts } from '@/core/catalogue/alerts';
import { refreshMenu } from '@/core/catalogue/menu';
import { refreshOrderHistory } from '@/core/following/order-history';
import { unchanged } from '@/core/lifetime/late-reply';
import type { Lifetime } from '@/core/lifetime/lifetime';
import { withRequestTimeout } from '@/core/lifetime/within';
import { refreshStatuses } from '@/core/loyalty/status-levels';
import type { AppStatus, Company } from '@/core/model/company';
import { cover } from '@/core/navigation/loader';
import { openScenes, showRoutes } from '@/core/navigation/routes';
import { authUserId, refreshCustomer, signedInId } from '@/core/session/customer';
import { refreshPromotions } from '@/core/session/promotions';
import { followSignIn } from '@/core/session/sign-in';
import { setCompany, setShowMenu, updateUpsells } from '@/core/state/actions';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { followSiteTheme, refreshTheme } from '@/core/theme/refresh';
import { openWherePossible } from '@/platform/links/open';
import { splash } from '@/platform/splash';
import { loadFonts } from '@/ui/fonts/loading';
import { companyReply } from './company';
import { checkAndEnableKioskMode, checkKiosk } from './kiosk-checks';
import { takeSites } from './sites';
import type { Show, StartState, UpdateNotice } from './state';

type Run = {
  /** Ends when another run takes over or the screen goes. From then on no reply to this run counts. */
  life: Lifetime;
  show: Show;
  /** The person has just put the update notice aside. */
  appUpdateDismissed: boolean;
  /** The home has stayed on the screen. Its menu and rewards fetch what they show only when they open. */
  isHomeOpen: boolean;
};

class Failure extends Error {}

/** The reply to something that the app can't start without. */
async function needed<T>(request: Promise<T | 'REQUEST_FAILED'>): Promise<T> {
  const reply = await withRequestTimeout(request);
  if (reply === 'REQUEST_FAILED') throw new Failure('The start got no usable reply');
  return reply;
}

const noticeOf = ({ url, ...notice }: AppStatus): UpdateNotice => ({
  ...notice,
  ...(url && { action: () => void openWherePossible(url) }),
});

async function loadUpsells({ id }: Company, { life }: Run) {
  const upsells = await needed(api.fetchUpSells(id, signedInId()));
  if (!life.ended) store.dispatch(updateUpsells(upsells));
}

async function loadTheme({ life, show }: Run) {
  await needed(refreshTheme());
  if (life.ended) return;
  checkAndEnableKioskMode(show);
  await needed(loadHome());
}

async function loadSites({ id }: Company, { life }: Run) {
  const { customerOrderOptions } = store.getState();
  const sites = await needed(
    api.fetchSites({
      company: id,
      orderOptions: customerOrderOptions,
      ignoreUber: true,
      customer_id: signedInId(),
    }),
  );
  if (!Array.isArray(sites) || sites.length === 0) throw new Failure('The brand has no site');
  if (!life.ended) takeSites(sites);
}

async function loadAlerts({ id }: Company, { life }: Run) {
  const alerts = await api.getAlerts(id);
  if (Array.isArray(alerts) && !life.ended) siteAlerts.set(alerts);
}

/** One run of the start: it ends with the first screen, the update notice or "No connection". */
export async function runStart(run: Run) {
  const { life, show, appUpdateDismissed, isHomeOpen } = run;
  // Several replies come in a row, each with a limit of its own.
  const uncover = life.add(cover());
  const end = (outcome: Partial<StartState>) => {
    if (life.ended) return;
    uncover();
    splash.hide();
    show(outcome);
    // From a sheet over the home the customer could go on ordering.
    if (outcome.stage !== 'loaded') showRoutes(openScenes.get().slice(0, 1));
  };

  // Whoever comes back from signing in elsewhere may be reported before this run listens.
  const samePerson = unchanged(authUserId);
  store.dispatch(setShowMenu(false));
  try {
    const company = await needed(companyReply()).finally(() => checkKiosk(show));
    if (life.ended) return;
    if (!company?.id) throw new Failure('There is no record of the brand');
    store.dispatch(setCompany(company));

    const appStatus = await needed(api.fetchAppStatus(company.id));
    if (life.ended) return;
    if (appStatus && !appUpdateDismissed) return end({ appStatus: noticeOf(appStatus) });

    const steps = [loadTheme(run), loadSites(company, run), loadUpsells(company, run)];
    void loadAlerts(company, run);
    void refreshStatuses();
    void refreshOrderHistory();
    followSignIn(samePerson);
    // The device's picture gives way to the loader, which moves, once there is something to wait for.
    await Promise.all([...steps.map((step) => step.then(splash.hide)), loadFonts()]);
    // The theme was asked for before there was a site, or for one that is gone.
    if (!life.ended) void followSiteTheme();
    if (!life.ended && isHomeOpen) void Promise.all([refreshMenu(), refreshPromotions(), refreshCustomer()]);
    end({ stage: 'loaded' });
  } catch (cause) {
    if (!(cause instanceof Failure)) console.warn('The start failed', cause);
    // A kiosk goes on all the same, and its customers sign in and log out.
    if (inKiosk() && !life.ended) followSignIn(samePerson);
    end({ stage: 'failed' });
  }
}
