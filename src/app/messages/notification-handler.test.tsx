import { act, fireEvent, render, screen } from '@testing-library/react';
import { beginUninterrupted } from '@/core/lifetime/under-way';
import type { PushMessageData } from '@/core/model/message';
import { navigation } from '@/core/navigation';
import { opening } from '@/core/navigation/opening';
import { updateKioskEnabled } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { links } from '@/platform/links';
import { notifications } from '@/platform/notifications';
import { push } from '@/platform/push';
import type { PushMessage } from '@/platform/push/contract';
import { type Arrival, actionOf, type MessageAction, NotificationHandler } from './notification-handler';

jest.mock('@/ui/messages/notification', () => ({
  Notification: ({ data, onClose }: { data: PushMessageData; onClose: () => void }) => (
    <button type="button" onClick={onClose}>
      {data.message_title}
    </button>
  ),
}));

const reset = jest.fn();
let arrive: (message: PushMessage) => void;
let tap: (message: PushMessage) => void;
const stop = jest.fn();
let display: jest.SpyInstance;
let started: jest.SpyInstance;

beforeEach(() => {
  reset.mockReset();
  stop.mockReset();
  jest.spyOn(navigation, 'restart').mockImplementation(reset);
  store.dispatch(updateKioskEnabled(false));
  display = jest.spyOn(notifications, 'display').mockResolvedValue();
  started = jest.spyOn(push, 'getInitialMessage').mockResolvedValue(null);
  jest.spyOn(push, 'onMessage').mockImplementation((listener) => {
    arrive = listener;
    return stop;
  });
  jest.spyOn(push, 'onOpened').mockImplementation((listener) => {
    tap = listener;
    return stop;
  });
});

const mount = async () => {
  render(<NotificationHandler store={store} />);
  await act(async () => {});
};

const route = { route: 'productItems', props: '{"payload_department_key":"2"}' };
const restarted = [{ ...route, redirect: true, openedFromNotification: true }];

test('a message that comes while the app is open is shown by the device, and leads nowhere', async () => {
  await mount();
  await act(async () =>
    arrive({ data: { ...route, message_title: 'Hi', message_body: 'Two for one', message_image: '' } }),
  );
  expect(display.mock.calls).toEqual([[{ title: 'Hi', body: 'Two for one', channel: 'default', picture: undefined }]]);
  await act(async () => arrive({}));
  expect(display).toHaveBeenCalledTimes(2);
  expect(reset).not.toHaveBeenCalled();
});

test('a message that the device has shown by itself is not shown again', async () => {
  await mount();
  await act(async () => arrive({ data: { message_title: 'Hi' }, isShown: true }));
  expect(display).not.toHaveBeenCalled();
});

test('a tapped notification starts the app again with its route, after a payment that is under way', async () => {
  await mount();
  const end = beginUninterrupted();
  tap({ data: { ...route, link: 'https://tobbins.test', crashlogReset: 'true' } });
  expect(reset).not.toHaveBeenCalled();
  end();
  expect(reset.mock.calls).toEqual([restarted]);
});

test('the notification that started the app leaves its route to the start that is under way', async () => {
  started.mockResolvedValue({ data: route });
  await mount();
  expect(reset).not.toHaveBeenCalled();
  expect(opening.message.get()).toEqual(route);
});

test('a link is opened, and a message that asks for it is shown in the app', async () => {
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  await mount();
  await act(async () => tap({ data: { link: 'https://tobbins.test/deals' } }));
  expect(open.mock.calls).toEqual([['https://tobbins.test/deals']]);
  await act(async () => arrive({ data: { show_modal: '1', message_title: 'Double points today' } }));
  fireEvent.click(screen.getByText('Double points today'));
  expect(screen.queryByText('Double points today')).toBeNull();
  expect(display).not.toHaveBeenCalled();
});

test('a device that turns out to be a kiosk takes no more messages', async () => {
  await mount();
  await act(async () => void store.dispatch(updateKioskEnabled(true)));
  expect(stop).toHaveBeenCalledTimes(2);
  await act(async () => arrive({ data: { message_title: 'Hi' } }));
  expect(display).not.toHaveBeenCalled();
});
describe('what a message does', () => {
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
});
