import { render, screen } from '@testing-library/react';
import { KeyboardRoot } from '.';

test.each([
  ['the keyboard is up', { height: 500, scale: 1 }, '500px'],
  ['the page is only zoomed', { height: 400, scale: 2 }, ''],
  ['both', { height: 250, scale: 2 }, '500px'],
])('in a browser the app keeps to what is left where %s', (_, size, height) => {
  jest.useFakeTimers();
  jest.spyOn(window, 'scrollTo').mockImplementation(() => {});
  jest.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(800);
  const viewport = Object.assign(new EventTarget(), size);
  Object.assign(window, { visualViewport: viewport });
  const { container } = render(
    <KeyboardRoot>
      <input />
    </KeyboardRoot>,
  );
  container.id = 'root';
  const field = Object.assign(screen.getByRole('textbox'), { scrollIntoView: jest.fn() });
  field.focus();

  viewport.dispatchEvent(new Event('resize'));
  jest.runAllTimers();
  expect(container.style.height).toBe(height);
  expect(field.scrollIntoView).toHaveBeenCalledTimes(height ? 1 : 0);

  Object.assign(viewport, { height: 800, scale: 1 }).dispatchEvent(new Event('resize'));
  expect(container.style.height).toBe('');
});
