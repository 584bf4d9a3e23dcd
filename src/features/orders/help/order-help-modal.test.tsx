import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { navigation } from '@/core/navigation';
import { store } from '@/core/state/store';
import { OrderHelpModal } from './order-help-modal';

test.each([
  ['DELIVERY ISSUE', [], [['uberSupport', { uberID: 'U-7' }]]],
  ['Something Else', ['support'], []],
])('"%s" leads on once the sheet has gone', async (choice, answer, opened) => {
  const open = jest.spyOn(navigation, 'open').mockImplementation(() => {});
  const close = jest.fn();
  render(
    <Provider store={store}>
      <OrderHelpModal uberID="U-7" close={close} />
    </Provider>,
  );
  fireEvent.click(await screen.findByText(choice, {}, { timeout: 20_000 }));
  await waitFor(() => expect(close.mock.calls).toEqual([answer]), { timeout: 5000 });
  expect(open.mock.calls).toEqual(opened);
});
