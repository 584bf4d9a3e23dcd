import { serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { startSandbox } from '../sandbox/server';
import { appPort, journeyBuild, sandboxPort } from './ports';

// Serves the production build. Journeys bring their own sandboxes; the bench asks for one with the large menu.
if (process.argv.includes('--large')) await startSandbox({ port: sandboxPort, large: true });

const site = new Hono();
site.use(serveStatic({ root: journeyBuild }));
site.get('*', serveStatic({ path: `${journeyBuild}/index.html` }));
serve({ fetch: site.fetch, port: appPort, hostname: 'localhost' });
