import type { SandboxDevice } from '@/platform/sandbox/state';
import { Clock } from './clock';
import { Events } from './control/events';
import { Misbehaviour } from './control/misbehaviour';
import { People } from './identity/people';
import type { Drivers } from './ordering/partner';
import type { PictureAddress } from './picture-address';
import { Reader } from './reader/reader';
import { createRecords, type Records } from './records';
import type { ThemeChoice } from './theme';

/** All that the sandbox knows. It is kept in memory and begins the same each time. */
export class Sandbox {
  readonly clock = new Clock();
  readonly events = new Events();
  readonly misbehaviour = new Misbehaviour();
  records!: Records;
  people!: People;
  reader!: Reader;
  theme!: ThemeChoice;
  /** Where the device of an app in a browser is. */
  location!: SandboxDevice['location'];
  camera!: SandboxDevice['camera'];
  drivers!: Drivers;

  constructor(
    readonly url: string,
    private large: boolean,
  ) {
    this.reset();
  }

  readonly picture: PictureAddress = (name) => `${this.url}/pictures/${name}.png`;

  /** Begins anew at the given time, by which its records are dated; without one, at the machine's own. */
  reset(time: string | null = null) {
    this.clock.set(time);
    this.misbehaviour.end();
    this.theme = { home: 'welcome', switches: {} };
    this.location = { latitude: -33.8832, longitude: 151.2065 };
    this.camera = 'allowed';
    this.drivers = 'own';
    this.records = createRecords(this, this.large);
    this.people = new People(this.records.accounts.map(({ customer }) => customer));
    this.reader?.switchOff();
    this.reader = new Reader(this.records, (event) => this.events.announce({ kind: 'reader', event }));
  }
}
