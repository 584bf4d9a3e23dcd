import type { ReactNode, Ref } from 'react';
import { type ScrollView, type ScrollViewProps, View } from 'react-native';
import { useLowWindow } from '@/ui/low-window';
import { Sheet } from '@/ui/sheet';

/** What stands above the sheet's button. In a low window it scrolls as a whole, since its list alone would have no room. */
export const Content = ({ children }: { children: ReactNode }) =>
  useLowWindow() ? <Sheet.Body>{children}</Sheet.Body> : children;

/** A list in the content, which scrolls by itself unless the whole does. */
export const ContentList = ({
  contentContainerStyle,
  children,
  ...rest
}: ScrollViewProps & { ref?: Ref<ScrollView> }) =>
  useLowWindow() ? (
    <View style={contentContainerStyle}>{children}</View>
  ) : (
    <Sheet.Body contentContainerStyle={contentContainerStyle} {...rest}>
      {children}
    </Sheet.Body>
  );
