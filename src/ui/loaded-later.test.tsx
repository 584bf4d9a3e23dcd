/*
 * Tests what `loadedLater` shows before and after its code arrives, including when it arrives
 * before the component's own effect has run.
 */
import { render, screen } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { loadedLater } from './loaded-later';

test('code that comes just after the first drawing is shown', async () => {
  // Outside a test's `act`, effects run some time after the drawing, as in the app.
  jest.replaceProperty(globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }, 'IS_REACT_ACT_ENVIRONMENT', false);
  const Later = loadedLater(async () => () => 'Here');
  function Host() {
    // Layout effects run before ordinary ones, so the code can be there before `Later` starts to
    // wait for it.
    useLayoutEffect(() => void Later.load(), []);
    return <Later />;
  }
  // Drawn by React's own root, as the library's `render` would wrap it in `act`.
  const { createRoot } = jest.requireActual('react-dom/client');
  const root = createRoot(document.body.appendChild(document.createElement('div')));
  root.render(<Host />);
  expect(await screen.findByText('Here')).toBeTruthy();
  root.unmount();
});

test('until its code is there, what it wraps can stand by itself', async () => {
  const Later = loadedLater<{ children: string }>(
    async () =>
      ({ children }) =>
        `(${children})`,
    ({ children }) => children,
  );
  const { container } = render(<Later>row</Later>);
  expect(container.textContent).toBe('row');
  expect(await screen.findByText('(row)')).toBeTruthy();
});
