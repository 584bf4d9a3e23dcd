import type { PhoneNumber } from '@/core/contact/phone-number';
import { Lifetime } from '@/core/lifetime/lifetime';
import { Live } from '@/core/lifetime/live';
import { patience } from '@/core/lifetime/within';
import { auth } from '@/platform/auth';
import type { CodeNews } from '@/platform/auth/contract';

export const verifyingFailed = 'There was a problem while verifying your mobile. Please try again';

/** What the customer is told of a step that failed; there may be nothing to say. */
export type Refused = { error: string | null };

export type ProofSteps = {
  /** Has the service check a typed code; answers nothing where it is right. */
  check: (id: string, digits: string, number: PhoneNumber) => Promise<Refused | undefined>;
  /** Does what the proof was for; answers nothing where that worked. */
  record: (number: PhoneNumber) => Promise<Refused | undefined>;
  /** A failed `record` takes a new code; otherwise it is simply tried again. */
  isSpentByFailure: boolean;
};

type Request = { number: PhoneNumber; life: Lifetime; id?: string; isProven?: boolean };

type State = Refused & {
  /** It stays "recording" once that has worked. */
  busy: 'sending' | 'checking' | 'recording' | null;
  /** The number whose code can be typed now. */
  sentTo: PhoneNumber | null;
};

const idle: State = { busy: null, error: null, sentTo: null };

/**
 * The proof that somebody holds a number. It knows one request at a time, hears nothing more of an earlier one, and hands
 * on the number to which the code was sent, whatever a field holds by then.
 */
export class NumberProof {
  private request: Request | null = null;
  private live: Live<State>;

  constructor(
    private steps: ProofSteps,
    draw: () => void,
  ) {
    this.live = new Live(idle, draw);
  }

  get state() {
    return this.live.get();
  }

  send = (number: PhoneNumber) => {
    if (this.state.busy) return;
    this.end();
    const request = { number, life: new Lifetime() };
    this.request = request;
    // While a code is sent again, its field stays.
    const sentTo = number === this.state.sentTo ? number : null;
    this.live.set({ busy: 'sending', error: null, sentTo });
    request.life.add(auth.textCode(number.international, (news) => this.hear(request, news)));
    request.life.after(patience, () => this.state.busy === 'sending' && this.hear(request, { kind: 'failed' }));
  };

  check = async (digits: string) => {
    const { request } = this;
    if (!request?.id || this.state.busy) return;
    if (!request.isProven) {
      this.live.set({ busy: 'checking', error: null });
      const refused = await this.steps.check(request.id, digits, request.number);
      if (request.life.ended) return;
      // The phone may have read the message meanwhile.
      if (refused && !request.isProven) return this.live.set({ ...refused, busy: null });
    }
    await this.record(request);
  };

  /** Back to the start, where a new code can be asked for. */
  giveUp = () => {
    this.end();
    this.live.set(idle);
  };

  end() {
    this.request?.life.end();
    this.request = null;
  }

  private hear(request: Request, news: CodeNews) {
    if (request.life.ended || request.isProven) return;
    const isChecking = this.state.busy === 'checking';
    const busy = isChecking ? 'checking' : null;
    if (news.kind === 'sent') {
      this.live.set({ busy, sentTo: request.number, ...(!request.id && { error: null }) });
      request.id = news.id;
    } else if (news.kind === 'failed')
      this.live.set({ busy, error: verifyingFailed, ...(!request.id && { sentTo: null }) });
    else if (isChecking) request.isProven = true;
    else void this.record(request);
  }

  private async record(request: Request) {
    request.isProven = true;
    this.live.set({ busy: 'recording', error: null });
    const refused = await this.steps.record(request.number);
    if (!refused || request.life.ended) return;
    if (this.steps.isSpentByFailure) this.giveUp();
    this.live.set({ ...refused, busy: null });
  }
}
