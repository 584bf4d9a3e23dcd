import type { Router } from '@/core/navigation';
import { isLightbox, type SceneKey } from '@/core/navigation/scenes';

/** An open scene. A key of its own keeps its screen mounted while the stack around it changes. */
export type Route = { key: string; name: SceneKey; params: object };

let opened = 0;

const route = (name: SceneKey, params: object): Route => {
  opened += 1;
  return { key: `${name}-${opened}`, name, params };
};

export const firstRoutes = (): Route[] => [route('auth', {})];

/** Lightboxes lie over the stack: what opens in the stack closes them. The first scene clears everything. */
function withScene(routes: Route[], name: SceneKey, params: object) {
  if (name === 'auth') return [route(name, params)];
  const below = isLightbox(name) ? routes : routes.filter((each) => !isLightbox(each.name));
  return [...below, route(name, params)];
}

type Stack = {
  has: (key: string) => boolean;
  read: () => Route[];
  write: (routes: Route[]) => void;
};

/** The app's router over whatever draws the open scenes. */
export const routerOver = ({ has, read, write }: Stack): Router => ({
  has,
  current: () => read()[read().length - 1].name,
  isOpen: (name) => read().some((each) => each.name === name),
  open: (name, params) => write(withScene(read(), name, params)),
  replace: (name, params) => write(withScene(read().slice(0, -1), name, params)),
  reset: (name, params) => write([route(name, params)]),
  popTo: (name) => {
    const position = read().findLastIndex((each) => each.name === name);
    if (position >= 0) write(read().slice(0, position + 1));
  },
  pop: () => {
    if (read().length > 1) write(read().slice(0, -1));
  },
});
