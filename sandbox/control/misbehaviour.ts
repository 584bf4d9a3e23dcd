import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { MiddlewareHandler } from 'hono';
import { Refusal } from '../refusal';

export const ways = ['late', 'held', 'refused', 'empty', 'broken', 'cut', 'silent', 'lost'] as const;

export type Misconduct = {
  /** A piece of the request's path; empty for every request. */
  path: string;
  how: (typeof ways)[number];
  /** For a late reply, and for a request that is held up on its way. */
  seconds?: number;
  /** How many requests it hits; without it all of them. */
  times?: number;
};

export const pause = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * 1000));

/** Ends the connection with noise: where not a byte came, a browser would send the request again by itself. */
export function hangUp({ outgoing }: HttpBindings) {
  outgoing.socket?.end('noise');
  return RESPONSE_ALREADY_SENT;
}

/**
 * Spoils replies on request. A refused or lost request does nothing; one that is answered badly or not at all
 * has had its effect, as when a phone loses its connection.
 */
export class Misbehaviour {
  planned: Misconduct[] = [];

  plan = (misconduct: Misconduct) => {
    this.planned = [misconduct, ...this.planned.filter(({ path }) => path !== misconduct.path)];
  };

  end = () => {
    this.planned = [];
  };

  private due(path: string) {
    const misconduct = this.planned.find((each) => path.includes(each.path));
    if (misconduct?.times !== undefined) {
      misconduct.times -= 1;
      if (misconduct.times <= 0) this.planned = this.planned.filter((each) => each !== misconduct);
    }
    return misconduct;
  }

  spoil: MiddlewareHandler<{ Bindings: HttpBindings }> = async (c, next) => {
    const misconduct = this.due(new URL(c.req.url).pathname);
    if (misconduct?.how === 'refused') throw new Refusal('REFUSED', 'The sandbox was told to refuse this.');
    if (misconduct?.how === 'held') await pause(misconduct.seconds ?? 3);
    if (misconduct?.how !== 'lost') await next();
    switch (misconduct?.how) {
      case 'late':
        await pause(misconduct.seconds ?? 3);
        break;
      case 'empty':
        c.res = c.json({});
        break;
      case 'broken':
        c.res = c.html('<h1>502 Bad Gateway</h1>', 502);
        break;
      case 'cut': {
        const text = await c.res.text();
        c.res = c.body(text.slice(0, text.length / 2));
        break;
      }
      case 'lost':
      case 'silent':
        c.res = hangUp(c.env);
        break;
    }
  };
}
