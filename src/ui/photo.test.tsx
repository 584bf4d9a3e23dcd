import { fireEvent, render } from '@testing-library/react';
import { Photo } from './photo';

const photo = (name: string) => (
  <Photo uri={`https://brand.test/${name}.png`} waiting="waiting">
    tags
  </Photo>
);

test('a picture that fails ends the wait with a stand-in, and the next dish in its row is tried anew', () => {
  const { container, rerender } = render(photo('lost'));
  const image = () => container.querySelector('img') as HTMLImageElement;
  expect(container.textContent).toBe('waiting');
  fireEvent.error(image());
  expect([container.textContent, image(), container.querySelectorAll('svg').length]).toEqual(['tags', null, 1]);

  rerender(photo('next'));
  expect([container.textContent, image().src]).toEqual(['waiting', 'https://brand.test/next.png']);
});

test('a picture is unseen until it fades in, and from then on is there at once', () => {
  const first = render(photo('slow')).container;
  const image = first.querySelector('img') as HTMLImageElement;
  expect(image.style.visibility).toBe('hidden');
  fireEvent.load(image);
  for (const container of [first, render(photo('slow')).container])
    expect([container.textContent, container.querySelector('img')?.style.visibility]).toEqual(['tags', '']);
});
