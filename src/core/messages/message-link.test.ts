/*
 * Checks which links a message may open and that its sheet is answered in any case, with the
 * device's link functions replaced by spies.
 */
import { links } from '@/platform/links';
import { openMessageLink } from './message-link';

let open: jest.SpyInstance;
let canOpen: jest.SpyInstance;

beforeEach(() => {
  open = jest.spyOn(links, 'open').mockResolvedValue();
  // The device agrees to everything by default, so in the table below the scheme alone decides.
  canOpen = jest.spyOn(links, 'canOpen').mockResolvedValue(true);
});

// Schemes match in either case, and an address without one is refused.
test.each([
  ['https://tobbins.test/deals', true],
  ['HTTP://tobbins.test', true],
  ['mailto:hello@tobbins.test', true],
  ['tel:+61390000000', true],
  ['korvani://home', true],
  ['javascript:alert(1)', false],
  ['data:text/html,<script>alert(1)</script>', false],
  ['file:///data/user/0/state', false],
  ['intent://scan#Intent;scheme=bank;end', false],
  ['tobbins.test', false],
])('%s is opened: %s', async (link, opened) => {
  await openMessageLink(link, () => {});
  expect(open.mock.calls).toEqual(opened ? [[link]] : []);
});

// A rejected question counts as a no, so onAnswer is still called and the promise doesn't fail.
test.each([
  ['can not open it', () => canOpen.mockResolvedValue(false)],
  ['can not tell', () => canOpen.mockRejectedValue(new Error('No answer'))],
])('a device that %s opens nothing, and the message goes all the same', async (_case, arrange) => {
  arrange();
  const onAnswer = jest.fn();
  await openMessageLink('https://tobbins.test', onAnswer);
  expect(onAnswer).toHaveBeenCalledTimes(1);
  expect(open).not.toHaveBeenCalled();
});
