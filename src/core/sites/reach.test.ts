import { links } from '@/platform/links';
import { callSite } from './reach';

test.each([
  ['+61 2 5550 0142', 'tel:0255500142'],
  ['+1 503 555 0117', 'tel:+15035550117'],
  ['1 2 3 4 5 6 7', 'tel:123456%207'],
])('%s is dialled as %s', async (phone, url) => {
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  await callSite({ phone });
  expect(open).toHaveBeenCalledWith(url);
});
