import { serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { startSandbox } from '../sandbox/server';
import { appPort, journeyBuild, sandboxPort } from './ports';

/** Serves the production build and a sandbox of its own for it. */
await startSandbox({ port: sandboxPort, large: process.argv.includes('--large') });

const site = new Hono();
site.use(serveStatic({ root: journeyBuild }));
site.get('*', serveStatic({ path: `${journeyBuild}/index.html` }));
serve({ fetch: site.fetch, port: appPort, hostname: 'localhost' });
