import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { themed } from '@/core/theme';
import { Button } from '@/ui/button';
import { fonts } from '@/ui/fonts';
import { colours, column, radius, space, type } from '@/ui/look';
import { homeBarHeight } from '@/ui/screen-edges';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

const themes = { panel: ['content_modal,content_container_modal', 'payinstore_modal,container'] };

/** Asks whether the trouble with an order is the delivery partner's. */
export function OrderHelpModal({ uberID, close }: SceneProps<'orderHelp'>) {
  const sheet = useRef<SheetHandle>(null);
  const toPartner = () => {
    close();
    navigation.open('uberSupport', { uberID });
  };
  return (
    <Sheet ref={sheet} onClosed={close} themes={themes}>
      <Sheet.Body>
        <Sheet.Title>Order help</Sheet.Title>
        <Sheet.Message>What type of order issue are you experiencing?</Sheet.Message>
        <View style={styles.choices}>
          <Button title="DELIVERY ISSUE" onPress={() => sheet.current?.close(toPartner)} />
          <Touchable
            onPress={() => sheet.current?.close(() => close('support'))}
            style={themed('order_help_modal,secondary_button,container', styles.other)}
          >
            <Text style={themed('order_help_modal,secondary_button,text', styles.otherText)}>Something Else</Text>
          </Touchable>
        </View>
      </Sheet.Body>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  choices: { ...column, gap: space.medium, paddingBottom: space.wide + homeBarHeight },
  other: {
    height: 64,
    marginHorizontal: 20,
    borderWidth: 2,
    borderColor: colours.ink,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
  },
  otherText: { ...type.strong, fontFamily: fonts.bold, textTransform: 'uppercase' },
});
