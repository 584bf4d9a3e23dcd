import { loadedLater } from '@/ui/loaded-later';

// No home shows these first.

export const RewardsHub = loadedLater(async () => (await import('@/features/loyalty')).RewardsHub);

export const ClubTab = loadedLater(async () => (await import('@/features/loyalty')).ClubTab);
