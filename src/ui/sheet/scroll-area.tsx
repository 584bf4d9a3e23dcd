import { createContext, useContext, useMemo } from 'react';
import { Platform, ScrollView, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector, type PanGesture } from 'react-native-gesture-handler';
import type { ScrollAreaProps } from './inside';

type Drag = { pan: PanGesture; canDrag: boolean; atTop: boolean; setAtTop: (atTop: boolean) => void };

/** The drag of the sheet round a scroll area. */
export const Dragging = createContext<Drag | null>(null);

/** A finger that moves down at the top drags the sheet; the browser has only the other movements. */
const sharedTouch = { touchAction: 'pan-x pan-down' } as unknown as ViewStyle;
const contained = { overscrollBehavior: 'contain' } as unknown as ViewStyle;

/** Scrolls, until a finger pulls down at its top: that is the sheet's own drag. */
export function ScrollArea({ ref, onScroll, style, ...rest }: ScrollAreaProps) {
  const drag = useContext(Dragging);
  const gesture = useMemo(() => {
    const scroll = Gesture.Native();
    return drag ? scroll.requireExternalGestureToFail(drag.pan) : scroll;
  }, [drag]);
  const area = (
    <ScrollView
      bounces={false}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      {...rest}
      ref={ref as React.Ref<ScrollView>}
      onScroll={(event) => {
        drag?.setAtTop(event.nativeEvent.contentOffset.y <= 0);
        onScroll?.(event);
      }}
      style={[contained, drag?.canDrag && drag.atTop && sharedTouch, style]}
    />
  );
  return Platform.OS === 'web' ? area : <GestureDetector gesture={gesture}>{area}</GestureDetector>;
}
