/*
 * Renders sheets, messages and notices on a fake clock and checks which of the host's callbacks
 * each way of leaving reaches. A test usually draws one, lets a second pass with `pass` so that it
 * stands open, presses something, then lets another second pass, because the callbacks come after
 * the closing movement rather than with the press. The real module is loaded once before the first
 * test, and the clock is replaced before each one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { InView } from '@/ui/in-view';
import { AlertModal, ErrorModal, loadSheets, MessageModal, NewErrorModal, Sheet, type SheetHandle } from '.';

/**
 * The callback is async, so `act` also lets settled promises and the renders they cause finish. It
 * has to be awaited, or the next line runs too early.
 */
const pass = (milliseconds: number) => act(async () => void jest.advanceTimersByTime(milliseconds));
const press = (text: string) => fireEvent.click(screen.getByText(text));
/**
 * Finds what lies outside as the element just before the dialog in the document. `getByRole`
 * throws unless exactly one dialog stands, so tests must not leave two.
 */
const pressOutside = () => {
  const outside = screen.getByRole('dialog').previousElementSibling;
  fireEvent.click(outside as Element);
};

/**
 * Made anew for each render, so that calls counted for one modal do not show up in the next.
 */
const host = () => ({
  onClose: jest.fn(),
  onConfirmAction: jest.fn(),
  onCancel: jest.fn(),
});

// The sheet's scaffold comes from a dynamic import. Loaded beforehand, it can be queried straight
// after `render`, as some tests below do.
beforeAll(loadSheets);
beforeEach(() => jest.useFakeTimers());

describe('a message', () => {
  const message = { title: 'Are you sure?', showCancelButton: true };
  const all = ['onClose', 'onConfirmAction', 'onCancel'] as const;

  test.each([
    ['its main button', () => press('Close'), {}, 'onConfirmAction'],
    ['its main button, which confirms nothing', () => press('Close'), { onConfirmAction: null }, 'onClose'],
    ['its second button', () => press('CONTACT SUPPORT'), {}, 'onCancel'],
    ['its second button, left to the message', () => press('CONTACT SUPPORT'), { onCancel: undefined }, 'onClose'],
    ['a press outside', pressOutside, {}, 'onClose'],
    ['a press outside without onClose', pressOutside, { onClose: undefined }, 'onCancel'],
    ['Escape', () => fireEvent.keyDown(document, { key: 'Escape' }), {}, 'onClose'],
  ] as const)('%s calls its host', async (_, leave, props, called) => {
    for (const Message of [MessageModal, AlertModal]) {
      const steps = host();
      // `props` comes last, so null or undefined there takes a callback away from the message,
      // while `steps` keeps the mock for the check below.
      const { unmount } = render(<Message {...message} {...steps} {...props} />);
      await pass(1000);
      leave();
      await pass(1000);
      // The whole list is compared, so a second callback fails the test too: with
      // `onConfirmAction: null`, "Close" must give exactly ['onClose'].
      expect(all.filter((step) => steps[step].mock.calls.length > 0)).toEqual([called]);
      unmount();
    }
  });

  test('takes no tap that was meant for what it covers', async () => {
    const steps = host();
    render(<MessageModal {...message} {...steps} />);
    // No time has passed since the render: the dialog is in the document, but still opening.
    pressOutside();
    await pass(1000);
    expect(steps.onClose).not.toHaveBeenCalled();
  });

  test('out of view leaves the keys alone', async () => {
    const steps = host();
    render(
      <InView when={false}>
        <AlertModal {...message} {...steps} />
      </InView>,
    );
    fireEvent.keyDown(document, { key: 'Escape' });
    await pass(1000);
    expect(steps.onClose).not.toHaveBeenCalled();
  });

  test('closes once, however often and in however many ways it is asked to', async () => {
    const steps = host();
    // Without `onCancel` the second button falls back to `onClose`, so a later press that got
    // through would show there.
    render(<MessageModal {...message} {...steps} onCancel={undefined} />);
    press('Close');
    expect(steps.onConfirmAction).not.toHaveBeenCalled();
    press('CONTACT SUPPORT');
    pressOutside();
    press('Close');
    await pass(1000);
    expect(steps.onConfirmAction).toHaveBeenCalledTimes(1);
    expect(steps.onClose).not.toHaveBeenCalled();
  });

  test('that may not be dismissed stays until a button closes it', async () => {
    const steps = host();
    // Neither prop stops the button from working: two presses give two calls, and the dialog
    // stays.
    render(<MessageModal {...message} {...steps} notCancelable dismissOnMainAction={false} />);
    await pass(1000);
    pressOutside();
    fireEvent.keyDown(document, { key: 'Escape' });
    press('Close');
    press('Close');
    await pass(1000);
    expect(steps.onClose).not.toHaveBeenCalled();
    expect(steps.onConfirmAction).toHaveBeenCalledTimes(2);
    expect(screen.getByRole('dialog', { name: 'Are you sure?' })).toBeTruthy();
  });
});

test('a sheet that its host closes goes on with the step it was given', async () => {
  const sheet = { current: null as SheetHandle | null };
  const [onClosed, afterwards] = [jest.fn(), jest.fn()];
  render(
    <Sheet ref={sheet} onClosed={onClosed}>
      <Sheet.Title>Dips</Sheet.Title>
      <Sheet.Body>Choose up to three.</Sheet.Body>
    </Sheet>,
  );
  expect(screen.getByText('Choose up to three.')).toBeTruthy();
  // The second call brings no step. It must neither replace the first one nor run it twice, and a
  // step given to `close` runs instead of `onClosed`.
  await act(async () => {
    sheet.current?.close(afterwards);
    sheet.current?.close();
  });
  expect(sheet.current?.closing).toBe(true);
  await pass(1000);
  expect(afterwards).toHaveBeenCalledTimes(1);
  expect(onClosed).not.toHaveBeenCalled();
});

describe('a notice', () => {
  const notice = {
    title: 'A new version',
    message: 'Please update.',
    button_text: 'Update',
    url: 'https://store.test',
  };
  const action = () => {};

  // Each row is laid over `notice`. "Update" needs an action, and a second button needs `required:
  // false`; it says "OK" unless the notice names it.
  test.each([
    ['required', { required: true }, []],
    ['required unless it says otherwise', { action }, ['Update']],
    ['not required', { required: false, secondary_button_text: 'Later' }, ['Later']],
    ['with an action, not required', { required: false, action }, ['Update', 'OK']],
  ])('%s', (_, error, buttons) => {
    render(<ErrorModal error={{ ...notice, ...error }} />);
    expect(screen.queryAllByRole('button').map((button) => button.textContent)).toEqual(buttons);
  });

  test('stays after its action, and calls back once when it is dismissed', async () => {
    const [onClose, onDismiss] = [jest.fn(), jest.fn()];
    render(<ErrorModal error={{ ...notice, required: false, action }} onClose={onClose} onDismiss={onDismiss} />);
    press('Update');
    await pass(1000);
    expect(onClose).toHaveBeenCalledTimes(1);
    expect(onDismiss).not.toHaveBeenCalled();
    press('OK');
    press('OK');
    await pass(1000);
    expect(onDismiss).toHaveBeenCalledTimes(1);
  });

  test('of an error can always be dismissed', async () => {
    const onDismiss = jest.fn();
    render(<NewErrorModal error={{ message: 'Failed to save kiosk data' }} onDismiss={onDismiss} />);
    press('OK');
    await pass(1000);
    expect(onDismiss).toHaveBeenCalledTimes(1);
  });
});
