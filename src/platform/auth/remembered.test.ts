import { settings } from '@/platform/settings';
import { deviceStorage } from '@/platform/storage';

jest.mock('@/platform/settings', () => ({ settings: {} }));

test.each([true, false])('who is signed in at the sandbox is remembered, only there: %s', (sandbox) => {
  Object.assign(settings, { sandbox });
  deviceStorage.write('sandbox.signed-in', '{"id":"f-ada"}');
  jest.isolateModules(() => {
    const { auth } = require('.') as typeof import('.');
    expect(auth.currentUser()?.id).toBe(sandbox ? 'f-ada' : undefined);
  });
});
