import { Lifetime } from '@/core/lifetime/lifetime';
import { navigation } from '@/core/navigation';
import type { SceneKey } from '@/core/navigation/scenes';
import { clearOrderItems, updateKioskData } from '@/core/state/actions';
import { store } from '@/core/state/store';

/** Gives the kiosk's order up and returns to its home, for the next customer. */
export function abandonKioskOrder() {
  store.dispatch(updateKioskData({ nameForOrder: '' }));
  store.dispatch(clearOrderItems());
  navigation.restart({ redirect: true });
}

/** On any screen of the kiosk. */
let lastTouch = 0;

export const noteTouch = () => {
  lastTouch = Date.now();
};

type Watched = {
  /** Only while this scene is in front does its watch ask. */
  scene: SceneKey;
  /** Milliseconds without a touch before the customer is asked. */
  inactivityTimer: number;
  /** Milliseconds that the customer has for an answer. */
  forceTimeOutTimer: number;
  /** Called with the seconds to tell while the question stands, and with null once it is answered. */
  onQuestion: (secondsLeft: number | null) => void;
};

const countdown = 10;

/** Asks a kiosk's customer who stopped touching the screen. Without an answer the order is given up. */
export class InactivityWatch {
  private life = new Lifetime();
  private question = new Lifetime();

  constructor(private watched: Watched) {}

  begin() {
    noteTouch();
    this.wait(this.watched.inactivityTimer);
  }

  private wait(milliseconds: number) {
    this.life.after(milliseconds, () => {
      const left = lastTouch + this.watched.inactivityTimer - Date.now();
      if (left <= 0 && navigation.current() === this.watched.scene) this.ask();
      else this.wait(Math.max(left, 1000));
    });
  }

  private ask() {
    const { forceTimeOutTimer, onQuestion } = this.watched;
    const deadline = Date.now() + forceTimeOutTimer;
    this.question = new Lifetime();
    this.question.every(1000, () => {
      const seconds = Math.ceil(Math.max(0, deadline - Date.now()) / 1000);
      if (seconds <= countdown) onQuestion(seconds);
    });
    this.question.after(forceTimeOutTimer, this.runOut);
    onQuestion(countdown);
  }

  /** An answer in the last moment is still on its way: the question closes before it is told. */
  private runOut = () => {
    if (Date.now() - lastTouch < 1000) this.question.after(1000, this.runOut);
    else this.giveUp();
  };

  /** The customer is still there. */
  stay = () => {
    this.question.end();
    this.watched.onQuestion(null);
    this.begin();
  };

  giveUp = () => {
    this.end();
    abandonKioskOrder();
  };

  end() {
    this.life.end();
    this.question.end();
  }
}
