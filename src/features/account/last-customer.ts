import { useState } from 'react';
import type { SignedInCustomer } from '@/core/model/customer';

/** The customer to draw. While they are leaving it stays the last one, so that the screen doesn't change under them. */
export function useLastCustomer(user: SignedInCustomer, isLeaving: boolean) {
  const [last, setLast] = useState(user);
  if (!isLeaving && last !== user) setLast(user);
  return isLeaving ? last : user;
}
