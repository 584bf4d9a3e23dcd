import type { OnBack } from './contract';

/** One that is on its way out has `left`: the next press is for what lies beneath. */
type Layer = { leave: () => boolean; inView: () => boolean; left: boolean };

const layers: Layer[] = [];

/** How many entries of the browser's history are the app's own, up to the present one; null until one is needed. */
let entries: number | null = null;

/** Browsers skip entries that were added without a tap, so those that Back has used up return with the next one. */
function keepUp() {
  if (entries === null || entries >= layers.length) return;
  entries += 1;
  history.pushState(entries, '');
}

function onMove({ state }: PopStateEvent) {
  const before = entries ?? 0;
  entries = Number(state) || 0;
  // Forward, or to another place on the same page.
  if (entries >= before) return;
  const top = layers.findLast((layer) => !layer.left && layer.inView());
  if (top) top.left = top.leave();
  else history.go(-entries - 1);
}

export const onBack: OnBack = (leave, inView) => {
  if (entries === null) {
    entries = Number(history.state) || 0;
    addEventListener('click', keepUp, true);
    addEventListener('popstate', onMove);
  }
  const layer = { leave, inView, left: false };
  layers.push(layer);
  keepUp();
  return () => void layers.splice(layers.indexOf(layer), 1);
};
