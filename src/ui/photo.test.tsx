/*
 * Plays a picture's loading and failing by hand, on a false clock, and reads what is drawn
 * meanwhile. Addresses that have loaded are remembered by the modules from one test to the next,
 * so a new test needs a name that none has loaded before.
 */
import { act, fireEvent, render } from '@testing-library/react';
import { Photo } from './photo';
import { Text } from './text';

const photo = (name: string) => (
  <Photo uri={`https://brand.test/${name}.png`} waiting={<Text>waiting</Text>}>
    tags
  </Photo>
);

const wait = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The two sides of the limit: at 499 ms the timer of 500 has not yet fired.
test.each([
  ['quick', 499, ''],
  ['late', 500, 'waiting'],
])('only a slow picture has a sign of waiting, until it has come: %s', (name, milliseconds, meanwhile) => {
  const { container } = render(<Photo uri={`https://brand.test/${name}.png`} waiting={<Text>waiting</Text>} />);
  wait(milliseconds);
  expect(container.textContent).toBe(meanwhile);
  fireEvent.load(container.querySelector('img') as HTMLImageElement);
  // Goes past the limit after loading: for the quick picture the timer still fires, and has to
  // find the address among those shown.
  wait(1000);
  expect(container.textContent).toBe('');
});

test('a picture that fails ends the wait with a stand-in, and the next dish in its row is tried anew', () => {
  const { container, rerender } = render(photo('lost'));
  const image = () => container.querySelector('img') as HTMLImageElement;
  wait(500);
  fireEvent.error(image());
  expect([container.textContent, image(), container.querySelectorAll('svg').length]).toEqual(['tags', null, 1]);

  // Same component, other address: the failure noted for "lost" must not count for "next".
  rerender(photo('next'));
  expect(container.textContent).toBe('');
  wait(500);
  expect([container.textContent, image().src]).toEqual(['waiting', 'https://brand.test/next.png']);
});

test('a picture is unseen until it fades in, and from then on is there at once', () => {
  const first = render(photo('slow')).container;
  const image = first.querySelector('img') as HTMLImageElement;
  expect(image.style.visibility).toBe('hidden');
  fireEvent.load(image);
  // The second rendering gets no load event, and must show picture and children all the same.
  for (const container of [first, render(photo('slow')).container])
    expect([container.textContent, container.querySelector('img')?.style.visibility]).toEqual(['tags', '']);
});
