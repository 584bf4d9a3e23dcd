import { fireEvent, render, screen } from '@testing-library/react';
import type { Customer } from '@/core/model/customer';
import { setUser } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { AfterSignIn } from './after-sign-in';
import { type SignInSheetProps, signInSheets } from './sheets';
import { type SignInStep, stepAfter } from './steps';

const complete: Customer = {
  id: 7,
  first_name: 'Sam',
  last_name: 'Reed',
  email: 'sam@example.com',
  phone: '0400 000 000',
  verified_number: '0400 000 000',
};

// Each row lays its gaps over the complete customer. An explicit undefined overrides the value
// too, which is how a phone that was never given is told from an empty one.
test.each<[string, SignInStep, Partial<Customer>, boolean, SignInStep | null]>([
  ['nothing missing', 'sign-up', {}, false, null],
  ['an empty last name', 'sign-up', { last_name: '' }, false, 'details'],
  ['a phone that was never given', 'sign-up', { phone: undefined }, false, null],
  ['the same where it counts', 'sign-up', { phone: undefined }, true, 'details'],
  ['no proven number', 'sign-up', { verified_number: null }, false, 'verification'],
  ['details come first', 'sign-up', { email: '', verified_number: '' }, false, 'details'],
  ['details just saved', 'details', { verified_number: '' }, false, 'verification'],
  ['a number just proven', 'verification', { verified_number: '' }, false, null],
])('after a step with %s', (_case, done, lacks, absentCounts, next) => {
  expect(stepAfter(done, { ...complete, ...lacks }, { absentCounts })).toBe(next);
});

describe('the sheets', () => {
  const sheet = (name: string) => (props: SignInSheetProps) => (
    <>
      <button type="button" onClick={props.onDone}>{`${name} for ${props.promptedBy}`}</button>
      <button type="button" onClick={props.onClosed}>
        Close
      </button>
    </>
  );

  // The component looks its sheets up in this shared object at each render, so they must be in
  // place before a test renders and are taken out again afterwards.
  beforeEach(() => {
    Object.assign(signInSheets, {
      'sign-up': sheet('Sign up'),
      details: sheet('Details'),
      verification: sheet('Code'),
    });
    store.dispatch(setUser({ ...complete, first_name: '', verified_number: null }));
  });
  afterEach(() => {
    for (const step of Object.keys(signInSheets)) delete signInSheets[step as SignInStep];
  });

  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

  // The stored customer never changes here. The empty first name leads from sign-up to details;
  // after details only the missing number counts, so the way goes on to the code and ends there.
  test('carry one reason to its end', () => {
    const onArrived = jest.fn();
    render(<AfterSignIn reason="REORDER" onArrived={onArrived} onClosed={jest.fn()} />);
    press('Sign up for REORDER');
    press('Details for REORDER');
    expect(onArrived).not.toHaveBeenCalled();
    press('Code for REORDER');
    expect(onArrived).toHaveBeenCalledWith('REORDER', 'verification');
  });

  test('closed on the way lead nowhere', () => {
    const [onArrived, onClosed] = [jest.fn(), jest.fn()];
    render(<AfterSignIn reason="PROFILE" firstStep="verification" onArrived={onArrived} onClosed={onClosed} />);
    press('Close');
    expect(onClosed).toHaveBeenCalled();
    expect(onArrived).not.toHaveBeenCalled();
  });
});
