/*
 * Opens the one reader of the sandbox to two sides. The service turns each POST into a call of a
 * reader method and wraps the result as `answer`; the control sets how the reader behaves and
 * triggers what people do to it.
 */
import { routes } from '../operations/routes';
import { Refusal } from '../refusal';
import type { Sandbox } from '../sandbox';
import { cards, type Reader } from './reader';

/**
 * The fields of all the request bodies together; an operation picks out those that it needs.
 */
type Asked = { serialNumber: string; locationId: string; clientSecret: string; id: string };

/**
 * The keys are the paths of the service, so renaming one changes the address that the browser
 * calls.
 */
const operations: Record<string, (reader: Reader, asked: Asked) => unknown> = {
  initialise: (reader) => reader.initialise(),
  // Both names answer alike: with the reader if it is linked, else with null.
  connected: (reader) => reader.initialise(),
  discover: (reader) => reader.discover(),
  'cancel-discover': (reader) => reader.cancelDiscover(),
  connect: (reader, { serialNumber, locationId }) => reader.connect(serialNumber, locationId),
  update: (reader) => reader.update(),
  intent: (reader, { clientSecret }) => reader.intent(clientSecret),
  collect: (reader, { id }) => reader.collect(id),
  'cancel-collect': (reader) => reader.cancelCollect(),
  process: (reader, { id }) => reader.process(id),
};

/** What the browser's stand-in for the card readers calls. */
export function readerService(sandbox: Sandbox) {
  const service = routes().use(sandbox.misbehaviour.spoil);
  // JSON drops undefined, so `?? null` keeps `answer` in the reply of operations that return
  // nothing.
  for (const [name, operation] of Object.entries(operations))
    service.post(`/${name}`, async (c) =>
      c.json({ answer: (await operation(sandbox.reader, await c.req.json())) ?? null }),
    );
  return service;
}

/**
 * `update` only offers an update here, while the service's operation of that name installs it.
 */
const deeds = { tap: 'tap', unplug: 'unplug', plug: 'plug', update: 'offerUpdate' } as const;

type Wanted = Partial<Pick<Reader, 'card' | 'pace'>> & { now?: keyof typeof deeds };

/** What a developer or a test does to the reader. */
export function readerControl(reader: Reader, { card = reader.card, pace = reader.pace, now }: Wanted) {
  // Both checks come before the assignment, so a refused request leaves the reader as it was.
  if (!cards.includes(card)) throw new Refusal('INVALID_REQUEST', `The card is one of ${cards.join(', ')}.`);
  if (now && !Object.hasOwn(deeds, now))
    throw new Refusal('INVALID_REQUEST', `The reader knows ${Object.keys(deeds).join(', ')}.`);
  Object.assign(reader, { card, pace });
  // The settings are in place by now: unplugging with a new pace of 100 gives up reconnecting
  // after 400 milliseconds.
  if (now) reader[deeds[now]]();
}
