import { loadedLater } from '@/ui/loaded-later';
import type { StartPromptsProps } from './start-prompts';

/** The home stands before anything is told or asked. */
export const StartPrompts = loadedLater<StartPromptsProps>(async () => (await import('./start-prompts')).StartPrompts);
