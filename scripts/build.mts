import { spawnSync } from 'node:child_process';
import { readBrand } from '../src/platform/settings/read';
import { brandEnvironment, expoCommand } from './expo';

const environment = brandEnvironment();
try {
  const brand = readBrand(environment);
  console.log(brand.sandbox ? 'Building the sample brand for the sandbox' : `Building for ${brand.PLENWICK_API_URL}`);
} catch (cause) {
  console.error((cause as Error).message);
  process.exit(1);
}

const { status } = spawnSync(
  process.execPath,
  [...expoCommand, 'export', '--platform', 'all', ...process.argv.slice(2)],
  {
    env: environment,
    stdio: 'inherit',
  },
);
process.exit(status ?? 1);
