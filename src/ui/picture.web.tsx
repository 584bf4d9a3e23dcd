import * as ReactNative from 'react-native';
import type { PictureProps } from './picture';

type ImageElement = Omit<React.ImgHTMLAttributes<HTMLImageElement>, 'style'> & { key?: string; style: unknown };

/** The browser's own image, with the styles of a view. A long menu is full of pictures, and each is one element. */
const { unstable_createElement: createElement } = ReactNative as unknown as {
  unstable_createElement: (type: 'img', props: ImageElement) => React.ReactElement;
};

/** A clear point stands in where there is no picture: a browser would draw the sign of a broken one. */
const nothing = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';

/** What was shown before is there at once. */
const seen = new Set<string>();

/** An image that keeps its place while it loads. */
export function Picture({
  source,
  uri,
  style,
  contentFit = 'cover',
  label = '',
  fade = 200,
  onLoad,
  onError,
}: PictureProps) {
  const address = uri || (typeof source === 'object' ? source?.uri : undefined) || undefined;
  return createElement('img', {
    // An element of its own for each picture: none shows the last one while it loads.
    key: address,
    src: address ?? nothing,
    alt: label,
    decoding: 'async',
    draggable: false,
    style: [style, { objectFit: contentFit }],
    onLoad: ({ currentTarget: image }) => {
      if (image.src === nothing) return;
      if (fade > 0 && !seen.has(image.src)) image.animate?.([{ opacity: 0 }, {}], fade);
      seen.add(image.src);
      onLoad?.({ width: image.naturalWidth, height: image.naturalHeight });
    },
    onError: ({ currentTarget: image }) => {
      image.src = nothing;
      onError?.();
    },
  });
}
