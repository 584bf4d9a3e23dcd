import { StyleSheet, View } from 'react-native';
import { navigation } from '@/core/navigation';
import { configured, themed } from '@/core/theme';
import { Button, type ButtonProps } from '@/ui/button';
import { buttonRoom, column, space, touchSize, type } from '@/ui/look';
import { homeBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** The main button, and the shorter way for who sits at a table with a code. */
export function BottomBar(button: ButtonProps) {
  const information = configured('order_type_modal,information', '');
  return (
    <View style={themed('order_type_modal,bottom_bar,container', styles.bar)}>
      <View style={themed('order_type_modal,qr_prompt,container', styles.prompt)}>
        <Text style={themed('order_type_modal,qr_prompt,text', type.detail)}>Have a QR Code?</Text>
        <Touchable onPress={() => navigation.open('qrScanner')} style={styles.scan}>
          <Text style={themed('order_type_modal,qr_prompt,link_text', styles.scanText)}>Scan Now</Text>
        </Touchable>
      </View>
      {information ? (
        <Text style={themed('order_type_modal,information_text', styles.information)}>{information}</Text>
      ) : null}
      <Button parent="order_type_modal" {...button} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { ...column, ...buttonRoom, paddingBottom: space.large + homeBarHeight },
  prompt: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  scan: { minHeight: touchSize, justifyContent: 'center', paddingHorizontal: space.small },
  scanText: { ...type.label, textDecorationLine: 'underline' },
  information: { ...type.caption, marginHorizontal: space.wide, marginBottom: space.medium, textAlign: 'center' },
});
