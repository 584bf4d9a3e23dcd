import type { Server } from 'node:http';
import { createAdaptorServer } from '@hono/node-server';
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { addressServices } from './addresses';
import { control } from './control';
import { identity } from './identity';
import { operations } from './operations';
import { liveDatabase } from './ordering/driver';
import { outsidePages } from './outside-pages';
import { picture } from './pictures';
import { providers } from './providers';
import { readerService } from './reader';
import { Refusal } from './refusal';
import { Sandbox } from './sandbox';

/** The app writes some paths with two slashes, and all of the backend's end with .json. */
const plainPath = (request: Request) => new URL(request.url).pathname.replace('//', '/').replace(/\.json$/, '');

const application = (sandbox: Sandbox) =>
  new Hono({ getPath: plainPath })
    .use(cors())
    .route('/', control(sandbox))
    .route('/', outsidePages(sandbox))
    .get('/pictures/:file{.+\\.png}', (c) => {
      const png = picture(c.req.param('file').slice(0, -'.png'.length));
      if (!png) return c.notFound();
      return c.body(new Uint8Array(png), 200, { 'Content-Type': 'image/png', 'Cache-Control': 'max-age=3600' });
    })
    .route('/', providers(sandbox))
    .route('/live', liveDatabase(sandbox))
    .route('/reader', readerService(sandbox))
    .route('/maps', addressServices(sandbox))
    .route('/identity', identity(sandbox))
    .route('/v1', operations(sandbox))
    .notFound((c) => c.json({ errors: { code: 'UNKNOWN_PATH', detail: `Nothing answers at ${c.req.path}.` } }, 404))
    .onError((cause, c) => {
      const refused = cause instanceof Refusal;
      if (!refused) console.error(cause);
      const { code, detail } = refused ? cause : { code: 'INVALID_REQUEST', detail: cause.message };
      return c.json({ errors: { code, detail } }, refused ? cause.status : 400);
    });

const listen = (server: Server, port: number) =>
  new Promise<number>((resolve, reject) => {
    server.once('error', (cause: NodeJS.ErrnoException) =>
      reject(cause.code === 'EADDRINUSE' ? new Error(`Port ${port} is taken; the sandbox can't start there.`) : cause),
    );
    server.listen(port, 'localhost', () => {
      const address = server.address();
      resolve(typeof address === 'object' && address ? address.port : port);
    });
  });

/** Starts a sandbox that only this machine reaches. Port 0 takes a free one; `large` serves a menu of 1,500 products. */
export async function startSandbox({ port, large = false }: { port: number; large?: boolean }) {
  let answer: (request: Request, env: object) => Response | Promise<Response> = () =>
    new Response(null, { status: 503 });
  const server = createAdaptorServer({ fetch: (request, env) => answer(request, env) }) as Server;
  const url = `http://localhost:${await listen(server, port)}`;
  answer = application(new Sandbox(url, large)).fetch;
  return {
    url,
    stop: () =>
      new Promise<void>((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}
