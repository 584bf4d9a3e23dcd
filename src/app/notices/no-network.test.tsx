import { act, fireEvent, render, screen } from '@testing-library/react';
import { beginUninterrupted } from '@/core/lifetime/under-way';
import { navigation } from '@/core/navigation';
import { updateKioskData } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { network } from '@/platform/network';
import type { ConnectionReport } from '@/platform/network/contract';
import { NoNetwork, StartFailed } from './no-network';

const reset = jest.fn();
let scenes: string[];
let report: (report: ConnectionReport) => void;
let refresh: jest.SpyInstance;

beforeEach(() => {
  reset.mockReset();
  scenes = ['auth'];
  jest.spyOn(navigation, 'restart').mockImplementation(reset);
  jest.spyOn(navigation, 'isOpen').mockImplementation((key) => scenes.includes(key));
  refresh = jest.spyOn(network, 'refresh').mockReturnValue();
  jest.spyOn(network, 'subscribe').mockImplementation((listener) => {
    report = listener;
    return () => {};
  });
  render(<NoNetwork />);
});

const retry = async () => {
  await act(async () => report({ connected: false }));
  fireEvent.click(screen.getByText('RETRY'));
};

test.each([
  [{ connected: false }, true],
  [{}, true],
  [{ connected: true }, false],
])('after the report %j the notice shows: %s', async (state, shown) => {
  await act(async () => report(state));
  expect(Boolean(screen.queryByText('No connection'))).toBe(shown);
});

test('the notice takes the focus', async () => {
  await act(async () => report({ connected: false }));
  expect(document.activeElement).toBe(screen.getByRole('alertdialog'));
});

test('RETRY starts the app again, and the notice stays until the connection is back', async () => {
  await retry();
  expect(reset).toHaveBeenCalledTimes(1);
  expect(screen.getByText('No connection')).toBeTruthy();
  await act(async () => report({ connected: true }));
  expect(screen.queryByText('No connection')).toBeNull();
});

test.each(['checkout', 'orderHistory'])(
  'on %s RETRY only asks for the connection: an order may be on its way',
  async (key) => {
    scenes = ['auth', key, 'addCard'];
    await retry();
    expect(refresh).toHaveBeenCalledTimes(1);
    expect(reset).not.toHaveBeenCalled();
  },
);

test('RETRY takes nothing from a kiosk’s customer', async () => {
  store.dispatch(updateKioskData({ enabled: true, nameForOrder: 'Mia' }));
  await retry();
  store.dispatch(updateKioskData({ enabled: false, nameForOrder: '' }));
  expect(refresh).toHaveBeenCalledTimes(1);
  expect(reset).not.toHaveBeenCalled();
});

test('RETRY ends no payment that is under way', async () => {
  const end = beginUninterrupted();
  await retry();
  end();
  expect(refresh).toHaveBeenCalledTimes(1);
  expect(reset).not.toHaveBeenCalled();
});

test('a start that failed without a connection shows one notice, and goes on by itself with the connection', async () => {
  const startAgain = jest.fn();
  await act(async () => report({ connected: false }));
  render(<StartFailed onRetry={startAgain} />);
  expect(screen.getAllByText('No connection')).toHaveLength(1);
  expect(startAgain).not.toHaveBeenCalled();
  await act(async () => report({ connected: true }));
  expect(startAgain).toHaveBeenCalledTimes(1);
});
