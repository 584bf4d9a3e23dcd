import { settings } from '@/platform/settings';
import { readBrand } from '@/platform/settings/read';
import type { Records } from './records';
import { startSandbox } from './server';

/** Runs a sandbox beside the tests of one file, and leads the app to it. The file replaces `@/platform/settings`. */
export function sandboxForTests() {
  const sandbox = { url: '', stop: async () => {} };
  beforeAll(async () => {
    Object.assign(sandbox, await startSandbox({ port: 0 }));
    Object.assign(settings, readBrand({ SANDBOX_PORT: new URL(sandbox.url).port }));
  });
  afterAll(() => sandbox.stop());

  const read = async (path: string, request?: RequestInit) => (await fetch(`${sandbox.url}/${path}`, request)).json();
  return {
    sandbox,
    /** Sets something off, and answers how the sandbox stands now. */
    tell: (operation: string, how: object = {}) =>
      read(`sandbox/${operation}`, { method: 'POST', body: JSON.stringify(how) }),
    present: () => read('sandbox'),
    records: (): Promise<Records> => read('sandbox/records'),
  };
}
