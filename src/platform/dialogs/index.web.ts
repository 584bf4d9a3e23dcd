import type { Dialogs } from './contract';

export const dialogs: Dialogs = {
  alert: (text) => window.alert(text),
  async share({ message, title }) {
    if (!navigator.share) throw new Error("This browser can't share. Copy your code and send it yourself.");
    try {
      await navigator.share({ text: message, title });
    } catch (cause) {
      if ((cause as Error).name !== 'AbortError') throw cause;
    }
  },
};
