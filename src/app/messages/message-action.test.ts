/** @jest-environment node */
import { type Arrival, actionOf, type MessageAction } from './message-action';

const route = 'productItems';
const link = 'https://tobbins.test';

test.each<[Arrival, Parameters<typeof actionOf>[1], MessageAction]>([
  ['foreground', { route, link }, 'notify'],
  ['foreground', { show_modal: '0' }, 'notify'],
  ['foreground', { show_modal: '1' }, 'show-sheet'],
  ['foreground', { show_modal: 'true', route }, 'show-sheet'],
  ['opened', { show_modal: '1', route }, 'show-sheet'],
  ['opened', { route, link }, 'follow-route'],
  ['opened', { route: '', link }, 'open-link'],
  ['opened', {}, 'nothing'],
  ['initial', { show_modal: 'true', link }, 'show-sheet'],
  ['initial', { show_modal: '1', link }, 'open-link'],
  ['initial', { show_modal: '1', route }, 'follow-route'],
])('%s %j: %s', (arrival, message, action) => {
  expect(actionOf(arrival, message)).toBe(action);
});
