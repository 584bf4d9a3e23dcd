import type { Customer, SignInStep } from '@/core/model/customer';
import { missingStep } from './sign-in-first';

const complete: Customer = {
  id: 7,
  first_name: 'Sam',
  last_name: 'Reed',
  email: 'sam@example.com',
  phone: '0400 000 000',
  verified_number: '0400 000 000',
};

test.each<[string, SignInStep, Partial<Customer>, 'number' | 'all' | undefined, SignInStep | null]>([
  ['nothing missing', 'sign-up', {}, undefined, null],
  ['an empty last name', 'sign-up', { last_name: '' }, undefined, 'details'],
  ['a phone that was never given', 'sign-up', { phone: undefined }, undefined, null],
  ['the same where it counts', 'sign-up', { phone: undefined }, 'all', 'details'],
  ['no proven number', 'sign-up', { verified_number: null }, undefined, 'verification'],
  ['a record that says nothing of a proven number', 'sign-up', { verified_number: undefined }, undefined, null],
  ['the same where that counts', 'sign-up', { verified_number: undefined }, 'number', 'verification'],
  ['details come first', 'sign-up', { email: '', verified_number: '' }, undefined, 'details'],
  ['details just saved', 'details', { verified_number: '' }, undefined, 'verification'],
  ['a number just proven', 'verification', { verified_number: '' }, undefined, null],
])('after a step with %s', (_case, done, lacks, absentCounts, next) => {
  expect(missingStep({ ...complete, ...lacks }, done, { absentCounts })).toBe(next);
});
