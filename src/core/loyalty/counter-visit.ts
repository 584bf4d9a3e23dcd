import { api } from '@/core/backend';
import { storeSite } from '@/core/catalogue/site';
import { Newest, unchanged } from '@/core/lifetime/late-reply';
import { Lifetime } from '@/core/lifetime/lifetime';
import { type Id, sameId } from '@/core/model/id';
import type { InStoreOrder } from '@/core/model/loyalty';
import { readAmount } from '@/core/model/money';
import type { Promotion } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import { refreshCustomer, signedInId, storeCustomer } from '@/core/session/customer';
import { store } from '@/core/state/store';
import { followSiteTheme } from '@/core/theme/refresh';
import { analytics } from '@/platform/analytics';
import { checkIn, checkOut } from './counter';
import { counterMemory, remember } from './counter-memory';

/** What the staff have done. */
export type Done = { id: Id };

/** What a customer comes to the counter for. */
export type Errand<Result extends Done> = {
  /** Asks once whether the staff have done it. */
  ask(who: { company: Id; customer_id: Id }): Promise<Result | undefined>;
  /** Runs once, when they have. */
  note(result: Result, location_id: string): void;
  /** The customer is checked out when the visit ends, however it does. */
  checksOut: boolean;
};

const isDone = <Reply extends { id?: Id | null }>(
  reply: Reply | 'REQUEST_FAILED' | null | undefined,
): reply is Reply & Done => reply !== 'REQUEST_FAILED' && (reply?.id ?? null) !== null;

export const paying: Errand<InStoreOrder & Done> = {
  async ask(who) {
    const order = await api.getInStoreOrder(who);
    // After a check-out that was lost, the last visit's order is still answered.
    return isDone(order) && !sameId(order.id, counterMemory().shownOrder) ? order : undefined;
  },
  note({ id, order }, location_id) {
    remember({ shownOrder: id });
    analytics.log('pay_in_store', { location_id, order_total: readAmount(order?.total_price) });
  },
  checksOut: true,
};

/** The staff redeem it themselves, and take the coins. */
export const redeeming = ({ id, name }: Promotion): Errand<Done> => ({
  async ask(who) {
    if (counterMemory().handedOver) return;
    const handOver = await api.getInStorePromotion({ ...who, promotion_id: id });
    return isDone(handOver) ? handOver : undefined;
  },
  note(_, location_id) {
    remember({ handedOver: true });
    analytics.log('redeem_in_store', { location_id, promotion_id: String(id), promotion_name: name });
    void refreshCustomer();
  },
  checksOut: false,
});

/** Milliseconds between two questions to the backend. */
const pollTime = 2000;

/** Milliseconds in which the sheet shows that it leaves a site, before all that follows a new one is drawn. */
const moveTime = 500;

const selectedId = () => store.getState().selectedStore;

/** Whether a customer's `checked_in` can be taken to mean this site. */
function stillStandsAt(siteId: Id | null) {
  const { site, inDoubt, handedOver } = counterMemory();
  return !inDoubt && !handedOver && sameId(site ?? siteId, siteId);
}

/** What a visit tells its screen: it is checked in, it moves to another site, it was served, or its customer has gone. */
export type VisitEvent = 'checked-in' | 'moving' | 'served' | 'deserted';

/** A customer's stay at the counter of the selected site, from the check-in until the staff have served them. */
export class CounterVisit<Result extends Done> {
  /** Where the customer is checked in; null until they are. */
  site: Id | null = null;
  result?: Result;

  private life = new Lifetime();
  private checkIns = new Newest();
  private samePerson = unchanged(signedInId);
  private followed = selectedId();
  private stopPolling = () => {};

  constructor(
    private errand: Errand<Result>,
    private tell: (event: VisitEvent) => void,
  ) {}

  private get isOn() {
    return !this.life.ended && this.samePerson();
  }

  async begin() {
    this.life.add(store.subscribe(this.follow));
    this.stopPolling = this.life.every(pollTime, this.poll);
    const isNewest = this.checkIns.begin();
    const customer = await refreshCustomer();
    if (!customer || !this.isOn || !isNewest()) return;
    if (customer.checked_in && stillStandsAt(this.followed)) this.arrive();
    else await this.checkIn();
  }

  /** The customer has picked another site. Nobody is checked out of the one that is left. */
  moveTo(site: Site) {
    if (sameId(site.id, this.followed)) return;
    this.leaveSite();
    setTimeout(() => {
      storeSite(site);
      void followSiteTheme();
    }, moveTime);
  }

  end() {
    if (this.isOn && this.errand.checksOut) void checkOut();
    this.life.end();
  }

  private follow = () => {
    if (!this.samePerson()) {
      this.life.end();
      this.tell('deserted');
    } else if (!sameId(selectedId(), this.followed)) {
      this.followed = selectedId();
      this.leaveSite();
      void this.checkIn();
    }
  };

  private leaveSite() {
    this.site = null;
    this.tell('moving');
  }

  private async checkIn() {
    // A check-in after the staff have served would begin another visit.
    if (this.result || this.followed === null) return;
    const isNewest = this.checkIns.begin();
    if (!(await checkIn(this.followed)) || !this.isOn || !isNewest()) return;
    const { user } = store.getState();
    if (user) storeCustomer({ ...user, checked_in: true });
    this.arrive();
  }

  private arrive() {
    this.site = this.followed;
    this.tell('checked-in');
  }

  private poll = async () => {
    const { company } = store.getState();
    const customer_id = signedInId();
    if (!company || customer_id === null) return;
    const result = await this.errand.ask({ company: company.id, customer_id });
    if (!result || this.result || !this.isOn) return;
    this.stopPolling();
    this.result = result;
    this.errand.note(result, String(selectedId()));
    this.tell('served');
  };
}
