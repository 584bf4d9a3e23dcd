import { Figtree_400Regular } from '@expo-google-fonts/figtree/400Regular';
import { Figtree_600SemiBold } from '@expo-google-fonts/figtree/600SemiBold';
import { Figtree_700Bold } from '@expo-google-fonts/figtree/700Bold';
import { loadAsync } from 'expo-font';
import { fonts } from '.';

/** A brand's own font files take their place here and in `app.config.js`, under the same names. */
const files = {
  [fonts.bold]: Figtree_700Bold,
  [fonts.regular]: Figtree_400Regular,
  [fonts.semiBold]: Figtree_600SemiBold,
};

/** How long a first text may wait for its font, in milliseconds. */
const patience = 1000;

let loading: Promise<void> | null = null;

/**
 * Call it as early as can be, and draw no text before it resolves, so that none changes its look or its size.
 * It never rejects: texts whose font is late or missing are drawn in the device's own.
 */
export function loadFonts(): Promise<void> {
  loading ??= Promise.race([
    loadAsync(files).catch((cause) => console.warn('The fonts could not be loaded', cause)),
    new Promise<void>((resolve) => setTimeout(resolve, patience)),
  ]);
  return loading;
}
