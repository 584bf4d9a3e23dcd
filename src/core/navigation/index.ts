import type { Lifetime } from '@/core/lifetime/lifetime';
import { inKiosk } from '@/core/state/in-kiosk';
import { newRoute, openScenes, type Route, showRoutes } from './routes';
import { isLightbox, isScene, type SceneAnswer, type SceneKey, type SceneParams, type StartProps } from './scenes';

/** Milliseconds in which a second tap may come: it waits while a slow phone draws what the first one opened. */
const doubleTap = 1000;

let latest: { route: Route; at: number } | undefined;

/** A phone gives both taps to the button that stood there, though the first has laid this very scene over it. */
const isSecondTap = (key: string, params: object) =>
  latest !== undefined &&
  Date.now() - latest.at < doubleTap &&
  openScenes.get().at(-1) === latest.route &&
  latest.route.name === key &&
  JSON.stringify(latest.route.params) === JSON.stringify(params);

/** Lays a scene over the others; the first scene clears everything. Where a message from outside names none, nothing changes. */
function lay(key: string, params: object) {
  if (!isScene(key)) {
    console.info(`There is no scene "${key}"`);
    return undefined;
  }
  if (key !== 'auth' && isSecondTap(key, params)) return undefined;
  const route = newRoute(key, params);
  latest = { route, at: Date.now() };
  showRoutes(key === 'auth' ? [route] : [...openScenes.get(), route]);
  return route;
}

/** A scene that needs no props can be opened without. */
type Opening<Key extends SceneKey> = object extends SceneParams<Key> ? [SceneParams<Key>?] : [SceneParams<Key>];

/** Opens scenes by key, for screens and for the steps that they share. A scene closes itself, with its own `close`. */
export const navigation = {
  open<Key extends SceneKey>(key: Key, ...[params]: Opening<Key>) {
    lay(key, params ?? {});
  },

  /**
   * Opens a scene and waits for its answer: undefined where it went without one, and at once for a second tap, which
   * opens nothing. With a lifetime, it goes with that.
   */
  async ask<Key extends SceneKey>(key: Key, params: SceneParams<Key>, life?: Lifetime) {
    const route = lay(key, params);
    const stop = route && life?.add(() => route.close());
    const answer = await route?.answered;
    stop?.();
    return answer as SceneAnswer<Key> | undefined;
  },

  /** Starts again at the first scene. */
  restart(params: StartProps = {}) {
    lay('auth', params);
  },

  /**
   * Closes all that lies over the menu, where the customer goes on ordering. It is part of the first scene. At a kiosk
   * that one waits for the next customer, and the menu is a scene of its own.
   */
  backToMenu() {
    const menu: SceneKey = inKiosk() ? 'productTypes' : 'auth';
    const position = openScenes.get().findLastIndex(({ name }) => name === menu);
    if (position >= 0) showRoutes(openScenes.get().slice(0, position + 1));
    else navigation.restart({ redirect: true });
  },

  /** Closes this scene too. */
  leave(key: Exclude<SceneKey, 'auth'>) {
    const position = openScenes.get().findLastIndex(({ name }) => name === key);
    if (position > 0) showRoutes(openScenes.get().slice(0, position));
  },

  /** The topmost scene, a lightbox too. */
  current: (): SceneKey => openScenes.get().at(-1)?.name ?? 'auth',

  /** The scene of the stack that is in front, whatever lightboxes lie over it. */
  inFront: (): SceneKey => openScenes.get().findLast(({ name }) => !isLightbox(name))?.name ?? 'auth',

  /** Whether the scene is open, if only below others. */
  isOpen: (key: SceneKey) => openScenes.get().some(({ name }) => name === key),
};
