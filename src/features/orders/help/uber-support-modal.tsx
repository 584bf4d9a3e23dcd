import { StyleSheet, View } from 'react-native';
import type { SceneProps } from '@/core/navigation/scenes';
import { dial } from '@/core/sites/reach';
import { configured, themeImage } from '@/core/theme';
import { colours, radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Sheet } from '@/ui/sheet';
import { Text } from '@/ui/text';

/** How to reach the delivery partner, and the id by which they know the order. */
export function UberSupportModal({ uberID, close }: SceneProps<'uberSupport'>) {
  const number = String(configured('uber_contact', ''));
  const unbroken = number.replaceAll(' ', '\u00a0');
  const logo = themeImage('uber_logo');
  return (
    <Sheet onClosed={close}>
      <Sheet.Body>
        {logo && <Picture source={logo} label="Uber" contentFit="contain" style={styles.logo} />}
        <Sheet.Title>Need help with your delivery order?</Sheet.Title>
        <Sheet.Message>
          {`For all support, simply call Uber${number && ` on ${unbroken}`} and quote your Order ID below.`}
        </Sheet.Message>
        <Text style={styles.label}>ORDER ID</Text>
        <View style={styles.pill}>
          <Text selectable style={styles.id}>
            {uberID}
          </Text>
        </View>
      </Sheet.Body>
      {number ? <Sheet.Action title="Call Uber" onPress={() => dial(number)} /> : <View style={styles.foot} />}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  logo: { width: 120, height: 40, alignSelf: 'center', marginTop: space.huge, marginBottom: -space.wide },
  label: { ...type.label, textAlign: 'center', color: colours.inkSoft },
  pill: {
    minWidth: 240,
    maxWidth: '90%',
    minHeight: 64,
    alignSelf: 'center',
    justifyContent: 'center',
    marginVertical: space.small,
    paddingHorizontal: space.wide,
    borderWidth: 1,
    borderColor: colours.line,
    borderRadius: radius.round,
    backgroundColor: colours.paper,
  },
  id: { ...type.title, textAlign: 'center' },
  foot: { height: space.huge },
});
