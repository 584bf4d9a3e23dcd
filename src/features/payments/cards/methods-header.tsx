import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, column, space, touchSize, type } from '@/ui/look';
import { statusBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { BackButton } from './back-button';

const both = (layer: string) => [`content_modal,${layer}`, `payment_methods,${layer}`];

/** The page's heading, with the bar that lies over it unless the theme hides that. `lifted` runs from 0 to 1. */
export const MethodsHeader = ({ lifted, onBack }: { lifted: number; onBack: () => void }) => (
  <View style={styles.header}>
    <View aria-hidden style={styles.heading}>
      <View style={themed('payment_methods,back_button,container')}>
        <BackButton
          onPress={onBack}
          style={themed('rewards_hub,back_button,image,container')}
          pictureStyle={themed('rewards_hub,back_button,image,image')}
        />
      </View>
      <Text style={type.heading}>Payments & credits</Text>
    </View>
    <View style={[themed(both('nav_container'), styles.bar), { shadowOpacity: 0.2 * lifted }]}>
      <Text role="heading" style={themed(both('title_text'), type.heading)}>
        Payment Methods
      </Text>
      <Touchable label="Back" onPress={onBack} style={themed('content_modal,nav_back_container', styles.back)}>
        <Icon name="chevron-left" style={themed(both('nav_back_icon'), styles.chevron)} />
      </Touchable>
    </View>
  </View>
);

const styles = StyleSheet.create({
  header: { zIndex: 1, paddingTop: statusBarHeight },
  heading: { ...column, height: 56, flexDirection: 'row', alignItems: 'center', gap: space.medium, paddingLeft: 20 },
  bar: {
    ...StyleSheet.absoluteFill,
    paddingTop: statusBarHeight,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.paper,
    shadowColor: colours.shadow,
    shadowRadius: 6,
  },
  back: {
    position: 'absolute',
    bottom: 6,
    left: space.small,
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
  },
  chevron: { fontSize: 22 },
});
