/*
 * Starts a sandbox from the command line, on port 4010 by default, and exits with 1 if starting
 * fails.
 */
import { parseArgs } from 'node:util';
import { startSandbox } from './server';

const { values } = parseArgs({
  options: { large: { type: 'boolean', default: false }, port: { type: 'string', default: '4010' } },
});

try {
  const { url } = await startSandbox({ port: Number(values.port), large: values.large });
  console.log(`Sandbox: ${url}`);
} catch (cause) {
  console.error((cause as Error).message);
  process.exit(1);
}
