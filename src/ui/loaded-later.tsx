import { type ComponentType, type ReactNode, useEffect, useState } from 'react';

const pause = () => new Promise((resolve) => setTimeout(resolve, 1000));

/**
 * A component whose code the first screen doesn't wait for. Until that is there it draws nothing, or what `meanwhile`
 * makes of its props; it tries again where it can't be had yet, and is drawn at once from then on. `load` fetches it
 * ahead.
 */
export function loadedLater<Props extends object>(
  fetchCode: () => Promise<ComponentType<Props>>,
  meanwhile: (props: Props) => ReactNode = () => null,
) {
  let Loaded: ComponentType<Props> | null = null;
  let loading: Promise<void> | null = null;

  const fetchUntilThere = async () => {
    while (!Loaded) {
      try {
        Loaded = await fetchCode();
      } catch (cause) {
        console.warn('A part of the app could not be loaded yet', cause);
        await pause();
      }
    }
  };
  const load = () => {
    loading ??= fetchUntilThere();
    return loading;
  };

  const Later = (props: Props) => {
    const [isThere, setThere] = useState(Loaded !== null);
    useEffect(() => {
      let wanted = true;
      // The code may also have come between the drawing and this.
      if (!isThere) load().then(() => wanted && setThere(true));
      return () => {
        wanted = false;
      };
    }, [isThere]);
    return Loaded ? <Loaded {...props} /> : meanwhile(props);
  };
  return Object.assign(Later, { load });
}
