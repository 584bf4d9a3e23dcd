import * as ReactNative from 'react-native';
import type { PictureProps } from './picture';

type ImageElement = Omit<React.ImgHTMLAttributes<HTMLImageElement>, 'style'> & {
  key?: string;
  ref?: React.Ref<HTMLImageElement>;
  style: unknown;
};

/** The browser's own image, with the styles of a view. A long menu is full of pictures, and each is one element. */
const { unstable_createElement: createElement } = ReactNative as unknown as {
  unstable_createElement: (type: 'img', props: ImageElement) => React.ReactElement;
};

/** A clear point stands in where there is no picture: a browser would draw the sign of a broken one. */
const nothing = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';

/** What was shown before is there at once. */
const seen = new Set<string>();

/** A browser paints a picture before it tells of it, on a slow device long before: fading it in then would blink. */
function hideUntilLoaded(image: HTMLImageElement | null) {
  if (image && !image.complete && !seen.has(image.src)) image.style.visibility = 'hidden';
}

/** A list loads most of its pictures ahead, where a fading that nobody sees would only hold up the scrolling. */
function isInWindow(image: HTMLImageElement) {
  const { top, bottom } = image.getBoundingClientRect();
  return bottom > 0 && top < window.innerHeight;
}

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
    ref: address && fade > 0 ? hideUntilLoaded : undefined,
    src: address ?? nothing,
    alt: label,
    decoding: 'async',
    draggable: false,
    style: [style, { objectFit: contentFit }],
    onLoad: ({ currentTarget: image }) => {
      if (image.style.visibility && isInWindow(image)) image.animate?.([{ opacity: 0 }, {}], fade);
      image.style.visibility = '';
      if (image.src === nothing) return;
      seen.add(image.src);
      onLoad?.({ width: image.naturalWidth, height: image.naturalHeight });
    },
    onError: ({ currentTarget: image }) => {
      image.src = nothing;
      onError?.();
    },
  });
}
