import { formatDate } from '@/core/contact/birth-date';
import { contactOf } from '@/core/model/contact';
import { accountDetails, changeCustomer } from '@/core/session/customer';
import { updateCustomerOrderOptions } from '@/core/state/actions';
import { store } from '@/core/state/store';

/** `dob` is the date's digits. */
type Profile = { firstName: string; lastName: string; mobile: string; dob: string };

/** The order in preparation has its own copy of name and number. It follows, or the site would ring the old one. */
export async function saveProfile({ firstName, lastName, mobile, dob }: Profile) {
  const reply = await changeCustomer({
    first_name: firstName.trim(),
    last_name: lastName.trim(),
    phone: mobile,
    ...accountDetails(),
    dob: formatDate(dob),
  });
  if (typeof reply === 'string') return reply;
  store.dispatch(updateCustomerOrderOptions({ ...store.getState().customerOrderOptions, ...contactOf(reply) }));
  return 'saved';
}
