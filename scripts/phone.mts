import { spawnSync } from 'node:child_process';
import { rmSync } from 'node:fs';
import { readBrand } from '../src/platform/settings/read';
import { brandEnvironment, expoCommand } from './expo';

const [system, ...options] = process.argv.slice(2);

try {
  const { APP_ID } = readBrand(brandEnvironment());
  if (!APP_ID) throw new Error('A phone app needs the settings APP_NAME to FIREBASE_IOS_FILE (.env.example).');
} catch (cause) {
  console.error((cause as Error).message);
  process.exit(1);
}

// Expo writes the native project only where there is none, and it holds much of the brand.
rmSync(system, { recursive: true, force: true });

const { status } = spawnSync(process.execPath, [...expoCommand, `run:${system}`, ...options], { stdio: 'inherit' });
process.exit(status ?? 1);
