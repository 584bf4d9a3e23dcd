/*
 * Lays out the screen after a payment, with the receipt above and the earned coins in a panel
 * below. The scene's order is split between them: its inner order goes to the receipt, its points
 * to the coins. Each part scrolls by itself.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import type { SceneProps } from '@/core/navigation/scenes';
import { themeImage } from '@/core/theme';
import { CoinsEarned } from '@/features/loyalty/coins-earned';
import { LevelBackdrop, LevelCloseButton } from '@/features/loyalty/level-look';
import { colours, column, radius, space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Receipt } from './receipt';

/** The end of a payment at the counter: its receipt, and the coins that it has earned. */
export function PayInStoreConfirmed({ order, close }: SceneProps<'payInStoreConfirmed'>) {
  // The close button comes last so that it lies over the receipt. Its press is wrapped, which
  // keeps the press event from reaching close as an argument.
  return (
    <View style={styles.screen}>
      <LevelBackdrop picture={themeImage('welcome_background')} />
      <ScrollView style={styles.page} contentContainerStyle={styles.receipt}>
        <Receipt order={order.order} />
      </ScrollView>
      <Motion movement="fadeInUp" duration={500} style={styles.panel}>
        <ScrollView bounces={false} contentContainerStyle={styles.coins}>
          <CoinsEarned points={order.points_earned} />
        </ScrollView>
      </Motion>
      <LevelCloseButton onPress={() => close()} style={styles.close} />
    </View>
  );
}

/**
 * The panel grows with its content up to 55% of the screen, and the receipt's page takes the rest.
 * The receipt's top padding leaves room for the close button: 123 against 60 on a notched phone,
 * 103 against 35 elsewhere.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  page: { flex: 1 },
  receipt: { ...column, paddingTop: isNotchedPhone ? 123 : 103, paddingHorizontal: 25, paddingBottom: space.wide },
  panel: {
    maxHeight: '55%',
    borderTopLeftRadius: radius.sheet,
    borderTopRightRadius: radius.sheet,
    backgroundColor: colours.ground,
  },
  coins: { ...column, paddingTop: space.wide, paddingBottom: 50 },
  close: { top: isNotchedPhone ? 60 : 35, left: 25 },
});
