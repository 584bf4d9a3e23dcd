import type { Context } from 'hono';
import { streamSSE } from 'hono/streaming';
import type { SandboxEvent } from '@/platform/sandbox/events';
import { Refusal } from '../refusal';

/** How long an event waits for an app to open, in milliseconds. */
const patience = 5000;

type Listener = (event: SandboxEvent) => void;

/** The apps that are open in a browser and hear what is set off here. */
export class Events {
  private apps = new Set<Listener>();
  private arrivals = new Set<() => void>();

  follow = (c: Context) =>
    streamSSE(c, async (stream) => {
      const tell: Listener = (event) => void stream.writeSSE({ event: event.kind, data: JSON.stringify(event) });
      const gone = new Promise<void>((resolve) => stream.onAbort(resolve));
      this.apps.add(tell);
      for (const arrive of this.arrivals) arrive();
      await stream.writeSSE({ event: 'connected', data: '' });
      await gone;
      this.apps.delete(tell);
    });

  /** Tells every open app; where none is open yet, it waits a little for the first. */
  async send(event: SandboxEvent) {
    if (this.apps.size === 0) await this.arrival();
    if (this.apps.size === 0) throw new Refusal('NO_APP', 'No app is open in a browser.');
    this.announce(event);
  }

  /** What happens by itself does so whether or not an app hears it. */
  announce(event: SandboxEvent) {
    for (const tell of this.apps) tell(event);
  }

  private arrival = () =>
    new Promise<void>((resolve) => {
      const arrive = () => {
        clearTimeout(timer);
        this.arrivals.delete(arrive);
        resolve();
      };
      const timer = setTimeout(arrive, patience);
      this.arrivals.add(arrive);
    });
}
