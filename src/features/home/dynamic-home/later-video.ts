import type { VideoProps } from '@/platform/video';
import { loadedLater } from '@/ui/loaded-later';

/** Few homes show one. */
export const Video = loadedLater<VideoProps>(async () => (await import('@/platform/video')).Video);
