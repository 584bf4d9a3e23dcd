import { navigation } from '@/core/navigation';
import type { SceneParams } from '@/core/navigation/scenes';
import { askOrderSetup } from '@/core/session/order-setup';
import { signInFirst } from '@/core/session/sign-in-first';
import { store } from '@/core/state/store';

export async function openOrderSetup(how?: SceneParams<'orderType'>) {
  if ((await askOrderSetup(how)) === 'reorder') navigation.open('orderHistory');
}

export async function openAccount() {
  if (store.getState().user || (await signInFirst('PROFILE', { by: 'sheet' }))) navigation.open('account');
}
