/*
 * Renders the form parts into a browser-like document and checks them as a customer or a screen
 * reader meets them: by role, name, description and state. Callbacks are mocks that feed nothing
 * back, so a part keeps the value it was given until the test renders it again.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Text } from '@/ui/text';
import { ChoiceRow, CodeField, Empty, Field, type FieldHandle, List, Stepper } from '.';

test('a field says what is wrong with it, and its return key leads to the next', () => {
  const next = createRef<FieldHandle>();
  render(
    <>
      <Field label="Email" error="That is no address" next={next} />
      <Field label="Mobile" ref={next} />
    </>,
  );
  // Finding it by its description also proves that the field points to the id of its error text.
  const email = screen.getByRole('textbox', { name: 'Email', description: 'That is no address' });
  expect(email.getAttribute('aria-invalid')).toBe('true');
  fireEvent.keyDown(email, { key: 'Enter' });
  expect(document.activeElement).toBe(screen.getByRole('textbox', { name: 'Mobile' }));
});

// The second row shows why the order matters: dropping what isn't a digit leaves 12345610, and the
// cut to six then gives 123456. Cutting first would leave no digit at all.
test.each([
  ['123 456', '123456'],
  ['Your code is 123456. It lasts 10 minutes', '123456'],
  ['12a', '12'],
])('of "%s" a code field takes %s', (value, code) => {
  const onChangeText = jest.fn();
  render(<CodeField label="Code" value="" onChangeText={onChangeText} />);
  fireEvent.change(screen.getByLabelText('Code'), { target: { value } });
  expect(onChangeText.mock.calls).toEqual([[code]]);
});

test.each([
  [1, [2]],
  [2, [1, 3]],
  [3, [2]],
])('a stepper from 1 to 3 leads from %d to %j', (value, reached) => {
  const onChange = jest.fn();
  render(<Stepper label="quantity" value={value} min={1} max={3} onChange={onChange} />);
  // The value stays as given between the clicks, so from 2 both presses count from 2 and give 1
  // and 3. At an end of the range one of the buttons must stay silent.
  for (const button of screen.getAllByRole('button')) fireEvent.click(button);
  expect(onChange.mock.calls.flat()).toEqual(reached);
});

test.each(['radio', 'checkbox', 'switch'] as const)('a %s row tells its state and takes the space bar', (kind) => {
  const onPress = jest.fn();
  render(<ChoiceRow kind={kind} title="Cutlery" chosen onPress={onPress} />);
  fireEvent.keyDown(screen.getByRole(kind, { name: 'Cutlery', checked: true }), { key: ' ' });
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a list shows one face at a time, and offers to try again where it failed', () => {
  const onRetry = jest.fn();
  const list = (items: string[] | 'loading' | 'failed') => (
    <List
      items={items}
      empty={<Empty title="None" />}
      onRetry={onRetry}
      renderItem={({ item }) => <Text>{item}</Text>}
    />
  );
  const { container, rerender } = render(list('loading'));
  expect([container.textContent, screen.queryAllByLabelText('Loading').length]).toEqual(['', 1]);
  rerender(list('failed'));
  fireEvent.click(screen.getByRole('button', { name: 'RETRY' }));
  expect(onRetry).toHaveBeenCalledTimes(1);
  rerender(list([]));
  // Comparing the whole text, not searching in it, shows that the face before is gone.
  expect(container.textContent).toBe('None');
  rerender(list(['Pizza']));
  expect(container.textContent).toBe('Pizza');
});
