/*
 * Leads on to the order setup, the order history or the account, depending on the answer each step
 * waits for.
 */
import { navigation } from '@/core/navigation';
import type { SceneParams } from '@/core/navigation/scenes';
import { signInFirst } from '@/core/session/sign-in-first';
import { askOrderSetup } from '@/core/setup/order-setup';
import { store } from '@/core/state/store';
import { openAccount } from '@/features/account/open-account';

export async function openOrderSetup(how?: SceneParams<'orderType'>) {
  if ((await askOrderSetup(how)) === 'reorder') navigation.open('orderHistory');
}

/**
 * A signed-in user skips the sheet; a sign-in without success opens nothing.
 */
export async function signInAndOpenAccount() {
  if (store.getState().user || (await signInFirst('PROFILE', { by: 'sheet' }))) await openAccount();
}
