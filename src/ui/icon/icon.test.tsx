/*
 * Tests `Icon` with names that have no drawing of their own, where it turns to the font's glyphs.
 * Their code is loaded later, hence the waiting.
 */
import { render, waitFor } from '@testing-library/react';
import { Icon } from '.';

// Fonts count as loaded at once, so no font file is needed.
jest.mock('expo-font', () => ({ loadAsync: async () => {}, isLoaded: () => true }));

test.each([
  ['pizza-slice', '\uf818'],
  ['instagram', '\uf16d'],
])('a theme may name "%s", which the app has no drawing for', async (name, glyph) => {
  const { container } = render(<Icon name={name} weight="light" />);
  await waitFor(() => expect(container.textContent).toBe(glyph), { timeout: 20_000 });
});

test('a name outside the free set draws nothing and is logged once', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const { container } = render([1, 2].map((key) => <Icon key={key} name="burger-soda" />));
  // Compares the whole list of calls: a second warning would fail.
  await waitFor(() => expect(warn.mock.calls).toEqual([[expect.stringContaining('burger-soda')]]), { timeout: 20_000 });
  expect(container.textContent).toBe('');
});
