import { navigation } from '@/core/navigation';
import { store } from '@/core/state/store';
import { places } from './places';
import { changeSheets, type LiveMenu } from './state';

function openOrderHistory(live: LiveMenu) {
  const { user, company } = store.getState();
  if (user) navigation.open('orderHistory', { company });
  else changeSheets(live, { signIn: { reason: 'REORDER' } });
}

/** The promotions at the menu's head. */
export function PromotionsStrip({ live }: { live: LiveMenu }) {
  const { PromotionsCarousel } = places;
  return (
    PromotionsCarousel && (
      <PromotionsCarousel
        routeToAccount={() => changeSheets(live, { signIn: { reason: 'PROMOTIONS' } })}
        mobileVerify={() => changeSheets(live, { signIn: { reason: 'PROMOTIONS', firstStep: 'verification' } })}
        routeToOrderHistory={() => openOrderHistory(live)}
        openPromotions={() => changeSheets(live, { promotions: true })}
      />
    )
  );
}
