import type { AppStatus } from '@/core/model/company';
import type { Id } from '@/core/model/id';

/** An update notice whose button, where it has one, leads to the app's page in the store. */
export type UpdateNotice = AppStatus & { action?: () => void };

export type StartMessage = { title: string; body: string; button?: string };

/** How far the start is, and what it has to say. */
export type StartState = {
  /** "loaded" stays while a later run brings everything anew under the loader. */
  stage: 'loading' | 'loaded' | 'failed';
  appStatus: UpdateNotice | null;
  message: StartMessage | null;
  /** "Enable Kiosk Mode?" is to be asked. */
  showKioskModal: boolean;
  /** The kiosk has a paired card reader, so its home can show. */
  isReaderConnected: boolean;
  /** The gift that awaits whoever has just completed onboarding. */
  unlockedPromotion: Id | null;
};

export const atFirst: StartState = {
  stage: 'loading',
  appStatus: null,
  message: null,
  showKioskModal: false,
  isReaderConnected: false,
  unlockedPromotion: null,
};

export type Show = (change: Partial<StartState>) => void;
