import type React from 'react';
import type { PushMessageData } from '@/core/model/message';
import type { SheetHandle } from '@/ui/sheet';

/** What both layouts of a message take; the children are its buttons, at the foot. */
export type MessageSheetProps = {
  message: PushMessageData;
  sheet: React.Ref<SheetHandle>;
  onClosed: () => void;
  /** Begins the close. */
  close: () => void;
  children: React.ReactNode;
};

export const messageThemes = { panel: ['content_modal,content_container_modal'], handle: ['content_modal,drag_icon'] };

/** Unless the theme rounds them, and with them the picture at the top. */
export const squareCorners = { borderTopLeftRadius: 0, borderTopRightRadius: 0, overflow: 'hidden' } as const;
