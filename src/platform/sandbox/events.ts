import { settings } from '@/platform/settings';

/** What a developer or a test sets off in the sandbox, by the kind of thing that then happens in the app. */
export type SandboxEvent =
  | { kind: 'message' | 'opened-message'; data: Record<string, string> }
  | { kind: 'link'; url: string }
  | { kind: 'code'; text: string }
  | { kind: 'sign-in'; user: import('@/platform/auth/contract').AuthUser | null }
  | { kind: 'reader'; event: import('@/platform/card-reader/contract').ReaderEvent }
  | { kind: 'crash' };

type Listener<Kind> = (event: Extract<SandboxEvent, { kind: Kind }>) => void;

let source: EventSource | null = null;

const connect = () => {
  source ??= new EventSource(new URL('/sandbox/events', settings.PLENWICK_API_URL));
  return source;
};

/** Follows one kind of event; for the browser's stand-ins, and silent in a brand's own build. */
export function onSandboxEvent<Kind extends SandboxEvent['kind']>(kind: Kind, listener: Listener<Kind>): () => void {
  if (!settings.sandbox || typeof EventSource === 'undefined') return () => {};
  const events = connect();
  const receive = ({ data }: MessageEvent) => listener(JSON.parse(data));
  events.addEventListener(kind, receive);
  return () => events.removeEventListener(kind, receive);
}
