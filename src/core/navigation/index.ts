import type { SceneKey, SceneProps, StartProps } from './scenes';

/** What the app's router does for the screens. */
export interface Router {
  /** Whether the scene's screen exists. */
  has(key: string): boolean;
  current(): SceneKey;
  /** Whether the scene is open, if only below others. */
  isOpen(key: SceneKey): boolean;
  open(key: SceneKey, props: object): void;
  replace(key: SceneKey, props: object): void;
  /** Leaves only this scene. */
  reset(key: SceneKey, props: object): void;
  popTo(key: SceneKey): void;
  pop(): void;
}

let router: Router | null = null;

/** Called by the router once it stands. */
export const connectRouter = (connected: Router | null) => {
  router = connected;
};

/** Scenes come into being one after the other: where a screen is still missing, nothing changes. */
const to = (key: string, step: (router: Router, key: SceneKey) => void) => {
  if (router?.has(key)) step(router, key as SceneKey);
  else console.info(`There is no scene "${key}"`);
};

type Opener = <Key extends SceneKey>(
  key: Key,
  ...props: object extends SceneProps<Key> ? [SceneProps<Key>?] : [SceneProps<Key>]
) => void;

const opener = (step: (router: Router, key: SceneKey, props: object) => void) =>
  ((key: SceneKey, props: object = {}) => to(key, (router, key) => step(router, key, props))) as Opener;

/** Opens scenes by key, for screens and for the steps that they share. */
export const navigation = {
  open: opener((router, key, props) => router.open(key, props)),
  replace: opener((router, key, props) => router.replace(key, props)),
  reset: opener((router, key, props) => router.reset(key, props)),
  /** Opens a scene whose key came in data, such as a push message's route. */
  openByRoute: (route: string, props: object) => to(route, (router, key) => router.open(key, props)),
  /** Starts again at the first scene. */
  restart: (props: StartProps = {}) => to('auth', (router) => router.reset('auth', props)),
  popTo: (key: SceneKey) => to(key, (router) => router.popTo(key)),
  pop: () => router?.pop(),
  has: (key: SceneKey) => router?.has(key) ?? false,
  current: (): SceneKey => router?.current() ?? 'auth',
  isOpen: (key: SceneKey) => router?.isOpen(key) ?? false,
};
