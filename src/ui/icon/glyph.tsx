/*
 * Draws icons from Font Awesome 5's fonts, which `loadGlyphs` fetches ahead; a name that the set
 * lacks draws nothing.
 */
import FontAwesome5 from '@expo/vector-icons/FontAwesome5';
import { loadAsync } from 'expo-font';
import { useEffect } from 'react';

export type GlyphProps = { name: string; size: number; color: string; solid: boolean };

export const loadGlyphs = (): Promise<void> => loadAsync(FontAwesome5.font);

/**
 * Shared by every `Glyph`, so a missing name is logged once, however many icons ask for it.
 */
const told = new Set<string>();

/** Any icon of Font Awesome 5's free set, from its own fonts. */
export function Glyph({ name, size, color, solid }: GlyphProps) {
  const exists = Object.hasOwn(FontAwesome5.getRawGlyphMap(), name);
  useEffect(() => {
    if (exists || told.has(name)) return;
    told.add(name);
    console.warn(`There is no icon "${name}" in Font Awesome 5's free set`);
  }, [exists, name]);
  return exists && <FontAwesome5 name={name} size={size} color={color} solid={solid} />;
}
