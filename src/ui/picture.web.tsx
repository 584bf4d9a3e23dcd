// @ts-expect-error: browsers alone have it, under a name of its own so that not all of the library comes with it
import { createElement as createView } from 'react-native';
import type { PictureProps } from './picture';

type ImageElement = Omit<React.ImgHTMLAttributes<HTMLImageElement>, 'style'> & {
  key?: string;
  style: PictureProps['style'];
};

// The browser's own element with the styles of the other views. Lists hold hundreds of pictures, and each is a
// single element this way.
const createElement: (type: 'img', props: ImageElement) => React.ReactElement = createView;

/** Those that were shown before are there at once. */
const seen = new Set<string>();

/** An image that keeps its place while it loads. */
export function Picture({
  source,
  uri,
  style,
  contentFit = 'cover',
  label,
  fade = 200,
  onLoad,
  onError,
}: PictureProps) {
  const address = uri || (typeof source === 'object' ? source?.uri : undefined) || undefined;
  const isNew = address !== undefined && !seen.has(address);
  return createElement('img', {
    // Another picture never shows the last one while it loads.
    key: address,
    src: address,
    alt: label ?? '',
    decoding: 'async',
    draggable: false,
    style: [style, { objectFit: contentFit }],
    onLoad: ({ currentTarget }) => {
      if (isNew && fade > 0) currentTarget.animate([{ opacity: 0 }, {}], fade);
      seen.add(currentTarget.src);
      onLoad?.({ width: currentTarget.naturalWidth, height: currentTarget.naturalHeight });
    },
    onError,
  });
}
