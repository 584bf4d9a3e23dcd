/*
 * Keeps the chosen child of a sideways scroller in the middle. The row and its children record
 * their layouts in refs, and `centre` scrolls from those. Layouts arrive in no order this code
 * relies on, so centring is tried after each one that matters, as well as when the choice changes.
 */
import { Children, type ReactNode, useCallback, useEffect, useRef } from 'react';
import { type LayoutRectangle, ScrollView, type ScrollViewProps, View } from 'react-native';
import { useNewest } from '@/ui/newest';

type Props = Omit<ScrollViewProps, 'children'> & {
  /** The position of the chosen one; -1 for none. */
  chosen: number;
  children: ReactNode;
};

/** A row that scrolls sideways and brings its chosen item to the middle. */
export function CentredRow({ chosen, children, style, ...rest }: Props) {
  const row = useRef<ScrollView>(null);
  // Zero until the row is laid out, and until then `centre` does nothing.
  const width = useRef(0);
  const places = useRef<LayoutRectangle[]>([]);
  const newestChosen = useNewest(chosen);

  const centre = useCallback((position: number, animated: boolean) => {
    const place = places.current[position];
    // In a row 360 wide, an item 100 wide at 300 scrolls to 300 + (100 - 360) / 2 = 170. One at 20
    // would give -110, which becomes 0, the row's start. A choice of -1 has no place and is left
    // alone.
    if (place && width.current)
      row.current?.scrollTo({ x: Math.max(place.x + (place.width - width.current) / 2, 0), animated });
  }, []);
  useEffect(() => centre(chosen, true), [centre, chosen]);

  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      {...rest}
      style={[{ flexGrow: 0, flexShrink: 0 }, style]}
      onLayout={({ nativeEvent }) => {
        width.current = nativeEvent.layout.width;
        // Without animation, so that the row appears in position and doesn't slide there.
        centre(newestChosen.current, false);
      }}
    >
      {Children.map(children, (child, position) => (
        <View
          onLayout={({ nativeEvent }) => {
            const isFirstLayout = !places.current[position];
            places.current[position] = nativeEvent.layout;
            // Only an item's first layout centres it; later ones just update its place, so they
            // don't undo the customer's own scrolling.
            if (isFirstLayout && position === newestChosen.current) centre(position, false);
          }}
        >
          {child}
        </View>
      ))}
    </ScrollView>
  );
}
