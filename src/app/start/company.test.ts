import { api } from '@/core/backend';
import type { Company } from '@/core/model/company';
import { askForCompany, companyReply } from './company';

test.each<[string, Company | 'REQUEST_FAILED', number, number]>([
  ['has just come, and is taken', { id: 1, name: 'Brand' }, 1, 1],
  ['has failed, and is asked for again', 'REQUEST_FAILED', 1, 2],
  ['came hours before the person did, and is asked for again', { id: 2, name: 'Old' }, 7200, 2],
])('the early reply %s', async (_, early, age, requests) => {
  const now = Date.now();
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now);
  const fetchCompany = jest.spyOn(api, 'fetchCompany').mockResolvedValue({ id: 1, name: 'Brand' });
  fetchCompany.mockClear().mockResolvedValueOnce(early);
  askForCompany();
  clock.mockReturnValue(now + age * 1000);
  expect(await companyReply()).toEqual({ id: 1, name: 'Brand' });
  expect(fetchCompany).toHaveBeenCalledTimes(requests);
});
