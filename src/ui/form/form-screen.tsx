import { createContext, type ReactNode, type Ref, useContext, useState } from 'react';
import { type ScrollView, type ScrollViewProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { themed } from '@/core/theme';
import { AboveKeyboard, ScrollsToField } from '@/platform/keyboard';
import { Button, type ButtonProps } from '@/ui/button';
import { colours, column, space } from '@/ui/look';
import { homeBarHeight } from '@/ui/screen-edges';
import { Busy } from './busy';

/** The height of the foot, which the focused field must clear too. */
const Foot = createContext<[number, (height: number) => void]>([0, () => {}]);

type Props = { busy?: boolean; style?: StyleProp<ViewStyle>; children: ReactNode };

/** A whole screen of a `Header`, a `Body` and an `Action`. The keyboard covers neither the field nor the button. */
function Screen({ busy = false, style, children }: Props) {
  return (
    <Foot value={useState(0)}>
      <View style={[themed('container_bg', styles.screen), style]}>
        {children}
        {busy && <Busy />}
      </View>
    </Foot>
  );
}

/** What scrolls. */
function Body({ contentContainerStyle, ...rest }: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const [foot] = useContext(Foot);
  return (
    <ScrollsToField
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      {...rest}
      clearance={foot + space.wide}
      contentContainerStyle={[styles.content, contentContainerStyle]}
    />
  );
}

type ActionProps = ButtonProps & { children?: ReactNode; below?: ReactNode; footStyle?: StyleProp<ViewStyle> };

/** The main button at the foot, with what must be seen beside it (an error) above it. */
function Action({ children, below, footStyle, ...button }: ActionProps) {
  const [, setFoot] = useContext(Foot);
  return (
    <AboveKeyboard
      spare={homeBarHeight}
      onLayout={({ nativeEvent }) => setFoot(nativeEvent.layout.height - homeBarHeight)}
      style={[styles.foot, footStyle]}
    >
      {children}
      <Button {...button} />
      {below}
    </AboveKeyboard>
  );
}

export const FormScreen = Object.assign(Screen, { Body, Action });

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colours.ground },
  content: { ...column, flexGrow: 1, paddingHorizontal: 20, paddingVertical: space.large },
  foot: { ...column, gap: space.small, paddingTop: space.medium, paddingBottom: space.large + homeBarHeight },
});
