import { useSyncExternalStore } from 'react';
import type { Company, SiteAlert } from '@/core/model/company';
import { navigation } from '@/core/navigation';
import { saveOrderSetup } from '@/core/session/order-setup';
import { serverClock } from '@/core/session/server-clock';
import { selectSite } from '@/core/session/site';
import { AfterSignIn } from '@/features/menu/after-sign-in/after-sign-in';
import type { SignUpPromptReason } from '@/features/menu/after-sign-in/steps';
import { places } from './places';
import { changeSheets, type LiveMenu, type OpenSheets } from './state';

/** Takes a customer who has signed in to what they wanted. */
export function goOn(live: LiveMenu, reason: SignUpPromptReason | undefined, company: Company | null) {
  changeSheets(live, {
    signIn: null,
    ...(reason === 'PROMOTIONS' && { promotions: true }),
    ...(reason === 'PROFILE' && { account: true }),
  });
  if (reason === 'REORDER') navigation.open('orderHistory', { company });
}

type MenuSheetsProps = {
  live: LiveMenu;
  sheets: OpenSheets;
  company: Company | null;
  alerts: SiteAlert[];
  /** The tabbed home has one sheet of deals for all its tabs. */
  isTab: boolean;
};

/** The sheets over the menu; a later one lies above those before it. */
export function MenuSheets({ live, sheets, company, alerts, isTab }: MenuSheetsProps) {
  const serverTime = useSyncExternalStore(serverClock.subscribe, serverClock.time);
  const { OrderTypeModal, PromotionsModal, DealModal, AccountModal, HalfHalfModal, PunchCardModal } = places;
  const { orderType, signIn, halfHalf, punchCard } = sheets;
  const change = (next: Partial<OpenSheets>) => () => changeSheets(live, next);
  const promotionGates = {
    showSignUpModal: change({ signIn: { reason: 'PROMOTIONS' } }),
    showVerifyMobileModal: change({ signIn: { reason: 'PROMOTIONS', firstStep: 'verification' } }),
  };

  return (
    <>
      {OrderTypeModal && orderType && (
        <OrderTypeModal
          alerts={alerts}
          newOrderSession={orderType.newOrder}
          serverTime={serverTime}
          onSiteChange={selectSite}
          onSave={saveOrderSetup}
          openReorder={() => {
            changeSheets(live, { orderType: null });
            navigation.open('orderHistory', { company });
          }}
          closeModal={change({ orderType: null })}
        />
      )}
      {PromotionsModal && sheets.promotions && (
        <PromotionsModal closeModal={change({ promotions: false })} {...promotionGates} />
      )}
      {DealModal && !isTab && <DealModal {...promotionGates} />}
      {signIn && (
        <AfterSignIn
          {...signIn}
          onArrived={(reason) => goOn(live, reason, company)}
          onClosed={change({ signIn: null })}
        />
      )}
      {AccountModal && <AccountModal showAccount={sheets.account} onClose={change({ account: false })} />}
      {HalfHalfModal && halfHalf && <HalfHalfModal {...halfHalf} onClose={change({ halfHalf: null })} />}
      {PunchCardModal && punchCard && <PunchCardModal modal={punchCard} onClose={change({ punchCard: null })} />}
    </>
  );
}
