import { StyleSheet, View, type ViewStyle } from 'react-native';
import { configured, isExactlyTrue, isNotFalse, themed } from '@/core/theme';
import { themeLink } from '@/core/theme/links';
import { device } from '@/platform/device';
import { settings } from '@/platform/settings';
import { colours, space, type } from '@/ui/look';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

const Line = ({ at, children }: { at: 'one' | 'two' | 'three'; children: string }) => (
  <Text style={themed(`account_modal,footer,line_${at}_text`, styles.line)}>{children}</Text>
);

/** The version and who made the app. The second form shows only where the theme brings it out. */
export const Footer = () => (
  <>
    <View style={themed('account_modal,footer,container', styles.footer)}>
      <Line at="one">{`Version ${device.appVersion} of ${device.appName}`}</Line>
      <Line at="two">{`Developed in Australia ${isExactlyTrue('enable_attribution') ? 'by Plenwick' : ''}`}</Line>
    </View>
    <View style={themed('account_modal,footer,container_alt', styles.hidden)}>
      <Line at="one">{`Version ${device.appVersion}`}</Line>
      {isNotFalse('enable_design_attribution') && settings.DESIGN_CREDIT !== '' && (
        <Line at="two">{settings.DESIGN_CREDIT}</Line>
      )}
      <Touchable role="link" hitSlop={14} onPress={themeLink('attribution_link')}>
        <Line at="three">{`Development by ${configured('attribution_text', '')}`}</Line>
      </Touchable>
    </View>
  </>
);

const footer: ViewStyle = {
  alignItems: 'center',
  gap: space.hair,
  paddingTop: space.large,
  paddingBottom: isNotchedPhone ? 40 : 20,
  backgroundColor: colours.paper,
};

const styles = StyleSheet.create({
  footer,
  hidden: { ...footer, display: 'none' },
  line: { ...type.caption, textAlign: 'center' },
});
