import { fireEvent, render, screen } from '@testing-library/react';
import { updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { Button, type ButtonProps } from '.';

const button = () => screen.getByRole('button');

test.each<[string, ButtonProps, string, object?]>([
  ['a price', { cost: 12.5 }, 'Add$12.50'],
  ['no price of 0', { cost: 0 }, 'Add'],
  ['points in place of a price', { cost: 10, points: 150 }, 'Add150'],
  ['a price without its symbol', { cost: 12.5 }, 'Add12.50', { hide_currency_symbol: true }],
  ['a price without its last zeros', { cost: 12.5 }, 'Add$12.5', { remove_trailing_zeros: true }],
  ['neither title nor price while it loads', { cost: 12.5, loading: true }, ''],
  ['only its title on a link', { type: 'link', cost: 12.5, loading: true }, 'Add'],
])('shows %s', (_, props, text, config = {}) => {
  store.dispatch(updateTheme({ config: config as Record<string, unknown> }));
  render(<Button title="Add" {...props} />);
  expect(button().textContent).toBe(text);
});

test('calls the newest function, though it does not draw again for it', () => {
  const [before, after] = [jest.fn(), jest.fn()];
  const { rerender } = render(<Button title="Add" onPress={before} />);
  rerender(<Button title="Add" onPress={after} />);
  fireEvent.click(button());
  expect(before).not.toHaveBeenCalled();
  expect(after).toHaveBeenCalledTimes(1);
});

test.each<ButtonProps>([{ disabled: true }, { loading: true }])('ignores presses with %p', (props) => {
  const onPress = jest.fn();
  render(<Button title="Add" onPress={onPress} {...props} />);
  fireEvent.click(button());
  expect(onPress).not.toHaveBeenCalled();
});

test('takes the styles of its family, and its own only while it is enabled', () => {
  const color = (backgroundColor: string) => ({ backgroundColor });
  store.dispatch(
    updateTheme({
      elements: { buttons: { button_primary: { button: ['red'] } }, checkout: { button: { button: ['green'] } } },
      classes: { red: color('rgb(255, 0, 0)'), green: color('rgb(0, 128, 0)') },
    }),
  );
  const drawn = (props: ButtonProps) => {
    const { unmount } = render(<Button title="Add" {...props} />);
    const { backgroundColor } = getComputedStyle(button());
    unmount();
    return backgroundColor;
  };
  expect(drawn({})).toBe('rgb(255, 0, 0)');
  expect(drawn({ parent: 'checkout' })).toBe('rgb(0, 128, 0)');
  expect(drawn({ parent: 'checkout', style: color('rgb(0, 0, 255)') })).toBe('rgb(0, 0, 255)');
  expect(drawn({ disabled: true, style: color('rgb(0, 0, 255)') })).toBe('rgb(238, 238, 238)');
});

test('a link of the checkout has a disabled look of its own', () => {
  store.dispatch(
    updateTheme({
      elements: { checkout: { action_button_disabled: { text: ['red'], text_alt: ['green'] } } },
      classes: { red: { color: 'rgb(255, 0, 0)' }, green: { color: 'rgb(0, 128, 0)' } },
    }),
  );
  render(<Button title="Change" type="link_alt" parent="checkout_action_button" disabled />);
  expect(getComputedStyle(screen.getByText('Change')).color).toBe('rgb(0, 128, 0)');
});

test('draws nothing for a type that it does not know', () => {
  render(<Button title="Add" type="constructor" />);
  expect(screen.queryByText('Add')).toBeNull();
});
