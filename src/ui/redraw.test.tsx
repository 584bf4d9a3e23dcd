/*
 * Checks that a changed theme reaches what is drawn through wrappers that otherwise hold drawings
 * back, and that an unrelated change of the store draws nothing anew.
 */
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { setSelectedStore, updateTheme } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { Button } from './button';
import { Empty, List } from './form';
import { connect, memo } from './redraw';
import { Text } from './text';

const path = 'buttons,button_link,text';
const paint = (color: string) =>
  act(
    () =>
      void store.dispatch(updateTheme({ elements: { buttons: { button_link: { text: [`{ color: '${color}' }`] } } } })),
  );

const drawn = jest.fn();
/**
 * Reads the theme while drawing but does not listen for changes itself, so a new colour has to
 * come through what wraps it.
 */
const Word = () => {
  drawn();
  return <Text style={themed(path)}>Pizza</Text>;
};
const Connected = connect(() => ({}))(Word);
const Remembered = memo(Word);
/**
 * Made once, outside any drawing, so that the list gets the same function and items each time.
 */
const row = () => <Word />;
const items = [{ key: 'only' }];

test.each([
  ['connect', <Connected key="" />],
  ['memo', <Remembered key="" />],
  ['a button', <Button key="" type="link" title="Pizza" />],
  ['the rows of a list', <List key="" items={items} renderItem={row} empty={<Empty />} />],
])('a new theme gets through %s, and other changes of the store do not', (_, element) => {
  // Red first: the case before has left the theme blue, and blue again would prove nothing.
  paint('#ff0000');
  render(<Provider store={store}>{element}</Provider>);
  drawn.mockClear();
  // A random number, so that the store really changes in each case.
  act(() => void store.dispatch(setSelectedStore(Math.random())));
  expect(drawn).not.toHaveBeenCalled();
  paint('#0000ff');
  expect(getComputedStyle(screen.getByText('Pizza')).color).toMatch(/^rgba?\(0, 0, 255/);
});
