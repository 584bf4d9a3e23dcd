import type { SiteAlert } from '@/core/model/company';
import type { AppState } from '@/core/state/app-state';
import { configured, isTruthy } from '@/core/theme';

/** What the app tells and asks by itself once it has started. */
export type StartPrompt = 'whats-new' | 'card' | 'birthday' | 'alerts';

type Known = Pick<AppState, 'user' | 'walkthrough' | 'userHasSeenNewFeatures'>;

type Home = {
  /** Those due today that were not closed yet. */
  alerts?: readonly SiteAlert[];
  /** Whether this home asks for the date of birth. */
  asksBirthday?: boolean;
};

export const announces = () => isTruthy('newFeatures,showModal');

/** The brand wants a card of every customer, and this one has none. */
export const lacksCard = ({ user }: Pick<Known, 'user'>) =>
  isTruthy('collect_payment_on_start') && user !== false && user.cards?.length === 0;

const lacksBirthday = ({ user, walkthrough }: Known) =>
  isTruthy('onboarding,show_birthday_modal') &&
  user !== false &&
  !user.dob &&
  !walkthrough.includes('shownBirthdayModal');

/** What is due next; the tutorials follow when nothing is. */
export function nextPrompt(known: Known, { alerts = [], asksBirthday = false }: Home = {}): StartPrompt | null {
  const announcement = configured<string | null>('newFeatures,key', null);
  if (announces() && !known.userHasSeenNewFeatures.includes(announcement)) return 'whats-new';
  if (lacksCard(known) && !known.walkthrough.includes('addPaymentMethod')) return 'card';
  if (asksBirthday && lacksBirthday(known)) return 'birthday';
  return alerts.length > 0 ? 'alerts' : null;
}
