import { renderHook } from '@testing-library/react';
import { useListStart } from './list-start';

test('a list begins below the promotions at once, and whoever scrolls up to them stays there', () => {
  let offset = 0;
  const scrollTo = (to: number) => {
    offset = to;
    result.current.noteOffset(to);
  };
  const scrollToOffset = jest.fn(({ offset: to }) => scrollTo(to));
  const list = { current: { scrollToOffset } };
  const { result, rerender } = renderHook(({ start }) => useListStart(list, start), { initialProps: { start: 0 } });

  rerender({ start: 152.99998 });
  expect(scrollToOffset.mock.calls).toEqual([[{ offset: 152.99998, animated: false }]]);
  scrollTo(0);
  rerender({ start: 153 });
  result.current.moveToStart();
  expect(offset).toBe(0);

  // The phone is turned upright and back.
  rerender({ start: 0 });
  rerender({ start: 153 });
  expect(offset).toBe(153);
});
