import type { Site } from '@/core/model/site';
import { links } from '@/platform/links';
import { callSite, showWayTo } from './reach';

test.each([
  ['+61 2 5550 0142', 'tel:0255500142'],
  ['+1 503 555 0117', 'tel:+15035550117'],
  ['1 2 3 4 5 6 7', 'tel:123456%207'],
])('%s is dialled as %s', async (phone, url) => {
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  await callSite({ phone });
  expect(open).toHaveBeenCalledWith(url);
});

test('the map app looks for the whole address of a store without a position', async () => {
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  await showWayTo({ address: '1 High St', city: 'Kew', state: 'VIC', postcode: '3101' } as Site);
  expect(decodeURIComponent(open.mock.calls[0][0])).toMatch(/=1 High St, Kew, VIC, 3101$/);
});
