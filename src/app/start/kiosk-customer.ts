import { forgetPerson } from '@/core/session/log-out';
import { signOut } from '@/core/session/sign-in';
import { auth } from '@/platform/auth';

/** Whoever stands before a kiosk next finds nothing of the customer before. */
export function forgetKioskCustomer() {
  forgetPerson();
  if (auth.currentUser()) void signOut();
}
