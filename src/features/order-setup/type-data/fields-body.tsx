import { createContext, type RefObject, useCallback, useRef } from 'react';
import type { ScrollView, ScrollViewProps, TextInput } from 'react-native';
import { Sheet } from '@/ui/sheet';

/** Points below the window's top, where no keyboard reaches. */
const typingHeight = 200;

export const BringUp = createContext((_input: TextInput | null) => {});

/** A sheet's body that scrolls the input in which the customer types away from the keyboard. */
export function FieldsBody({ ref, children, ...rest }: ScrollViewProps & { ref?: RefObject<ScrollView | null> }) {
  const own = useRef<ScrollView>(null);
  const body = ref ?? own;
  const scrolled = useRef(0);
  const bringUp = useCallback(
    (input: TextInput | null) =>
      input?.measureInWindow((_left, top) => body.current?.scrollTo({ y: scrolled.current + top - typingHeight })),
    [body],
  );
  return (
    <Sheet.Body
      {...rest}
      ref={body}
      onScroll={({ nativeEvent }) => {
        scrolled.current = nativeEvent.contentOffset.y;
      }}
    >
      <BringUp value={bringUp}>{children}</BringUp>
    </Sheet.Body>
  );
}
