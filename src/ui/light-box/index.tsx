import { loadedLater } from '@/ui/loaded-later';

export type LightBoxProps = {
  /** The picture's address. */
  image: string;
  /** Called once, when the viewer has gone. */
  onClose: () => void;
};

/** One picture, large over a dark veil, to be zoomed and moved. */
export const LightBox = loadedLater<LightBoxProps>(async () => (await import('@/ui/dragged')).Viewer);
