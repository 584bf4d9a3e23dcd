import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { createInterface } from 'node:readline';
import { startSandbox } from '../sandbox/server';
import { readBrand } from '../src/platform/settings/read';
import { brandEnvironment, expoCommand } from './expo';

const appPort = Number(process.env.APP_PORT) || 8081;
const sandboxPort = Number(process.env.SANDBOX_PORT) || 4010;

const isFree = (port: number) =>
  new Promise<boolean>((resolve) => {
    const probe = createServer()
      .once('error', () => resolve(false))
      .once('listening', () => probe.close(() => resolve(true)))
      .listen(port, 'localhost');
  });

const fail = (message: string): never => {
  console.error(message);
  process.exit(1);
};

/** The bundler works when it is asked, so it is asked at once. */
async function bundle(url: string) {
  for (;;) {
    try {
      const page = await (await fetch(url)).text();
      const script = page.match(/<script src="([^"]+)"/)?.[1]?.replaceAll('&amp;', '&');
      if (script) return (await fetch(new URL(script, url))).ok;
    } catch {
      // Not listening yet.
    }
    await new Promise((resolve) => setTimeout(resolve, 200));
  }
}

const environment = brandEnvironment();
const brand = (() => {
  try {
    return readBrand(environment);
  } catch (cause) {
    return fail((cause as Error).message);
  }
})();

for (const port of brand.sandbox ? [appPort, sandboxPort] : [appPort]) {
  if (!(await isFree(port)))
    fail(`Port ${port} is taken. Is the app running already? Stop what uses it and try again.`);
}

const sandbox = brand.sandbox
  ? await startSandbox({ port: sandboxPort, large: process.argv.includes('--large') })
  : undefined;
const appUrl = `http://localhost:${appPort}`;
console.log(`App:     ${appUrl} (bundling, about half a minute the first time)`);
console.log(
  sandbox ? `Sandbox: ${sandbox.url} (the sample brand and its switches)` : `Backend: ${brand.PLENWICK_API_URL}`,
);

const expo = spawn(process.execPath, [...expoCommand, 'start', '--port', String(appPort)], {
  // In one piece: the bundler would make some forty parts after the first screen, and the first tap wait for all.
  env: { ...environment, EXPO_NO_METRO_LAZY: '1' },
  stdio: ['ignore', 'pipe', 'inherit'],
});
createInterface({ input: expo.stdout }).on('line', (line) => {
  if (!/^(Waiting on|Logs for your project)/.test(line)) console.log(line);
});

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => expo.kill(signal));
expo.on('exit', async (code) => {
  await sandbox?.stop();
  process.exit(code ?? 0);
});

if (await bundle(appUrl)) console.log(`Ready. Open ${appUrl}; Ctrl-C stops everything.`);
