import type { KeyboardEvent } from 'react';
import { Platform } from 'react-native';

/** A browser's keys press its own buttons and anchors alone. These props let one press any other element. */
const pressedBy = (key: string) =>
  Platform.OS === 'web' && {
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
      const element = event.currentTarget;
      if (event.key !== key || event.target !== element || element.tagName === 'BUTTON') return;
      event.preventDefault();
      if (!event.repeat) element.click();
    },
  };

/** Ticks a box. */
export const spaceBar = pressedBy(' ');

/** Follows a link. */
export const enterKey = pressedBy('Enter');
