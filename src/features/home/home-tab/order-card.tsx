import { StyleSheet, View } from 'react-native';
import { themed, themeImage } from '@/core/theme';
import { orderButtonText } from '@/features/home/order-button-text';
import { fonts } from '@/ui/fonts';
import { colours, radius, space, textSize } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** Something to make one hungry, and the way to the menu. */
export function OrderCard({ onPress }: { onPress: () => void }) {
  const title = orderButtonText();
  return (
    <Touchable
      label={title}
      onPress={onPress}
      activeOpacity={0.9}
      style={themed('home_tab,order_card,container', styles.card)}
    >
      <Picture source={themeImage('welcome_background')} style={styles.ground} />
      <Picture
        source={themeImage('welcome_feature')}
        contentFit="contain"
        style={themed('home_tab,order_card,image', styles.food)}
      />
      <View style={themed('home_tab,order_card,button,container', styles.button)}>
        <Text style={themed('home_tab,order_card,button,text', styles.buttonText)}>{title}</Text>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    minHeight: 380,
    justifyContent: 'flex-end',
    alignItems: 'center',
    padding: space.large,
    borderRadius: radius.sheet,
    overflow: 'hidden',
    backgroundColor: colours.ink,
  },
  ground: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  food: { position: 'absolute', top: 16, left: 0, width: '100%', height: '76%' },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'stretch',
    minHeight: 56,
    paddingHorizontal: space.wide,
    borderRadius: radius.round,
    backgroundColor: colours.paper,
  },
  buttonText: { fontFamily: fonts.bold, fontSize: textSize.heading, color: colours.ink },
});
