import type { Theme, ThemeKeyPath, ThemeTree } from '@/core/model/theme';
import type { PictureAddress } from '../picture-address';
import type { ThemePart } from './part';
import { account } from './screens/account';
import { branding } from './screens/branding';
import { buttons } from './screens/buttons';
import { checkout } from './screens/checkout';
import { contentModal } from './screens/content-modal';
import { dish } from './screens/dish';
import { forms } from './screens/forms';
import { type HomeStyle, home } from './screens/home';
import { homeTab } from './screens/home-tab';
import { kiosk } from './screens/kiosk';
import { loading } from './screens/loading';
import { menu } from './screens/menu';
import { orderHistory } from './screens/order-history';
import { orderSetup } from './screens/order-setup';
import { orderStatus } from './screens/order-status';
import { orderTime } from './screens/order-time';
import { promotions } from './screens/promotions';
import { rewards } from './screens/rewards';
import { signIn } from './screens/sign-in';
import { status } from './screens/status';
import { tabBar } from './screens/tab-bar';
import { welcome } from './screens/welcome';

/** A new screen's part comes here. */
const screens: ThemePart[] = [
  account,
  branding,
  buttons,
  checkout,
  contentModal,
  dish,
  forms,
  homeTab,
  kiosk,
  loading,
  menu,
  orderHistory,
  orderSetup,
  orderStatus,
  orderTime,
  promotions,
  rewards,
  signIn,
  status,
  tabBar,
  welcome,
];

export type ThemeChoice = {
  home: HomeStyle;
  /** Values that stand in for those of `config`, by key path such as "menu,menu_reorder". */
  switches: Record<ThemeKeyPath, unknown>;
};

const isTree = (value: unknown): value is ThemeTree =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Lays one tree over another; where both have a branch, the branches are joined. */
const join = (under: ThemeTree, over: ThemeTree): ThemeTree => {
  const joined = { ...under };
  for (const [key, value] of Object.entries(over)) {
    const present = joined[key];
    joined[key] = isTree(present) && isTree(value) ? join(present, value) : value;
  }
  return joined;
};

const branch = (path: ThemeKeyPath, value: unknown): ThemeTree =>
  path.split(',').reduceRight<unknown>((inner, key) => ({ [key]: inner }), value) as ThemeTree;

export function createTheme(picture: PictureAddress, choice: ThemeChoice): Theme {
  const parts = [...screens, home(choice.home)];
  const joined = (member: 'config' | 'classes' | 'elements') =>
    parts.reduce<ThemeTree>((tree, part) => join(tree, part[member] ?? {}), {});
  const assets = parts.flatMap((part) => Object.entries(part.assets ?? {}));
  return {
    config: Object.entries(choice.switches).reduce(
      (config, [path, value]) => join(config, branch(path, value)),
      joined('config'),
    ),
    elements: joined('elements'),
    classes: joined('classes'),
    assets: Object.fromEntries(assets.map(([name, file]) => [name, picture(file)])),
  };
}
