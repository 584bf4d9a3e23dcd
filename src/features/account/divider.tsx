/*
 * Draws a thin line whose coloured middle is inset by 25 at both ends, with the theme's styles
 * laid over each piece.
 */
import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { colours } from '@/ui/look';

type Props = {
  first?: boolean;
  /** Whose styles are laid over the account's. */
  of?: string;
};

/** The inset line between two rows. */
export function Divider({ first, of }: Props) {
  // With `of` set to "x", "outer" gives "account_modal,button,seperator,outer" and then
  // "x,button,seperator,outer". The spelling is part of the key.
  const paths = (piece: string) =>
    ['account_modal', ...(of ? [of] : [])].map((screen) => `${screen},button,seperator,${piece}`);
  const end = <View style={themed(paths('outer'), styles.end)} />;
  return (
    <View style={themed(paths('container'), styles.line)}>
      {end}
      <View style={[themed(paths('inner'), styles.middle), first && themed(paths('inner_first'))]} />
      {end}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { height: 1, flexDirection: 'row' },
  end: { width: 25 },
  middle: { flex: 1, backgroundColor: colours.tint },
});
