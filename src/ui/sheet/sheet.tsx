import { useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { Button, type ButtonProps } from '@/ui/button';
import { fonts } from '@/ui/fonts';
import { loadedLater } from '@/ui/loaded-later';
import { buttonRoom, space } from '@/ui/look';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Text, type TextProps } from '@/ui/text';
import type { SheetProps } from './contract';
import { Inside, type ScrollAreaProps } from './inside';

/** On wide windows texts and buttons keep to a column. */
export const columnWidth = 560;

const Scaffold = loadedLater<SheetProps>(async () => (await import('@/ui/dragged')).Scaffold);

/** Called once the first screen stands, it lets the first sheet open without a wait. */
export const loadSheets = Scaffold.load;

/** A panel that comes from below: every sheet of the app. */
function BottomSheet({ delay = 0, ...rest }: SheetProps) {
  const [due, setDue] = useState(delay === 0);
  useEffect(() => {
    const timer = setTimeout(() => setDue(true), delay);
    return () => clearTimeout(timer);
  }, [delay]);
  return due && <Scaffold {...rest} />;
}

/** The heading; it names the sheet for a screen reader. A style of its own takes the place of the theme's. */
const Title = ({ style, ...rest }: TextProps) => (
  <Text
    role="heading"
    id={useContext(Inside).titleId}
    {...rest}
    style={style ? [styles.title, style] : themed('content_modal,title_text', styles.title)}
  />
);

/** The text below the heading, styled by the same rule. */
const Message = ({ style, ...rest }: TextProps) => (
  <Text {...rest} style={style ? [styles.message, style] : themed('content_modal,body_text', styles.message)} />
);

/** What scrolls, in step with the sheet's drag. A list takes it as its `renderScrollComponent`. */
function Body({ children, ...rest }: ScrollAreaProps) {
  const { ScrollArea } = useContext(Inside);
  return <ScrollArea {...rest}>{typeof children === 'string' ? <Message>{children}</Message> : children}</ScrollArea>;
}

/** A button at the foot. */
const Action = (props: ButtonProps) => (
  <View style={styles.action}>
    <Button {...props} />
  </View>
);

export const Sheet = Object.assign(BottomSheet, { Title, Message, Body, Action });

const styles = StyleSheet.create({
  title: {
    marginTop: 39,
    marginHorizontal: 25,
    textAlign: 'center',
    fontFamily: fonts.bold,
    fontSize: 24,
    lineHeight: 24,
    color: '#000000',
  },
  message: {
    marginTop: space.large,
    marginHorizontal: 25,
    marginBottom: space.huge,
    textAlign: 'center',
    fontFamily: fonts.regular,
    fontSize: 16,
    lineHeight: 20,
    color: '#000000',
  },
  action: {
    width: '100%',
    maxWidth: columnWidth,
    alignSelf: 'center',
    marginTop: space.medium,
    marginBottom: isNotchedPhone ? 40 : 20,
    ...buttonRoom,
  },
});
