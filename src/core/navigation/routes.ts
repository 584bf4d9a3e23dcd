import { Watched } from '@/core/lifetime/watched';
import { isLightbox, type SceneKey } from './scenes';

/** An open scene. */
export type Route = {
  /** Its own: while one sheet slides out, the next of its kind may be open. */
  key: string;
  name: SceneKey;
  params: object;
  /** Closes this very scene. */
  close: (answer?: unknown) => void;
  /** Resolves once it has gone, however that came. */
  answered: Promise<unknown>;
};

/** A scene of the stack, and the lightboxes that were opened over it. */
export type Stacked = { scene: Route; over: Route[] };

export function inStacks(routes: readonly Route[]): Stacked[] {
  const stacks: Stacked[] = [];
  for (const route of routes) {
    if (isLightbox(route.name)) stacks.at(-1)?.over.push(route);
    else stacks.push({ scene: route, over: [] });
  }
  return stacks;
}

let opened = 0;
const answers = new WeakMap<Route, (answer?: unknown) => void>();

export function newRoute(name: SceneKey, params: object): Route {
  opened += 1;
  let answer: (answer?: unknown) => void = () => {};
  const route: Route = {
    key: `${name}-${opened}`,
    name,
    params,
    answered: new Promise((resolve) => {
      answer = resolve;
    }),
    close: (given) => {
      const routes = openScenes.get();
      // The first scene is the ground of all.
      if (routes.indexOf(route) < 1) return;
      answer(given);
      const along = inStacks(routes).find(({ scene }) => scene === route)?.over ?? [];
      showRoutes(routes.filter((each) => each !== route && !along.includes(each)));
    },
  };
  answers.set(route, answer);
  return route;
}

/** The one list of open scenes, the lowest first. The routers only draw it. */
export const openScenes = new Watched<readonly Route[]>([newRoute('auth', {})]);

/** A scene that is no longer among them has gone without an answer. */
export function showRoutes(routes: readonly Route[]) {
  const gone = openScenes.get().filter((route) => !routes.includes(route));
  openScenes.set(routes);
  for (const route of gone) answers.get(route)?.();
}
