import { existsSync } from 'node:fs';
import { settingNames } from '../src/platform/settings/read';

export const expoCommand = ['node_modules/expo/bin/cli'];

/** Without these, Expo looks for updates, reports its use and wants to fetch a debugger. */
const quiet = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_UNSTABLE_HEADLESS: '1' };

/** The environment with the brand's own settings from `.env`. */
export function brandEnvironment(): NodeJS.ProcessEnv {
  if (existsSync('.env')) process.loadEnvFile('.env');
  return { ...process.env, ...quiet };
}

/** The environment of a build for the sandbox at a port, whatever brand is set up here. */
export const sandboxEnvironment = (port: number): NodeJS.ProcessEnv => ({
  NODE_ENV: process.env.NODE_ENV,
  ...Object.fromEntries(Object.entries(process.env).filter(([name]) => !settingNames.includes(name))),
  ...quiet,
  EXPO_NO_DOTENV: '1',
  SANDBOX_PORT: String(port),
});
