import { StyleSheet, type ViewStyle } from 'react-native';
import type { SignedInCustomer } from '@/core/model/customer';
import { configured, themed, themeImage } from '@/core/theme';
import { Icon, type IconWeight } from '@/ui/icon';
import { Picture } from '@/ui/picture';
import { Touchable } from '@/ui/touchable';
import { byDevice } from './heights';

const weight = (path: string) => configured<IconWeight>(path, 'regular');

/** The way to the customer's account, under their photo where they have one. */
export function AccountButton({ user, onPress }: { user: SignedInCustomer; onPress: () => void }) {
  const photo = user ? user.photo : null;
  return (
    <Touchable
      label={user ? 'Your account' : 'Sign in'}
      onPress={onPress}
      style={themed('menu,header,account_button,container', styles.account)}
    >
      {photo ? (
        <Picture uri={photo} style={themed('menu,header,account_button,user_image', styles.photo)} />
      ) : (
        <>
          <Icon
            name="user"
            size={18}
            weight={weight('menu,account_icon_style')}
            style={themed('menu,header,account_button,icon')}
          />
          <Picture
            source={themeImage('account_icon')}
            contentFit="contain"
            style={themed('menu,header,account_button,image', styles.hidden)}
          />
        </>
      )}
    </Touchable>
  );
}

/** Closes the menu's sheet. It shows where the theme has it. */
export const BackButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable label="Back" onPress={onPress} style={themed('menu,header,back_button,container', styles.back)}>
    <Icon
      name="arrow-left"
      size={18}
      weight={weight('menu,back_button_style')}
      style={themed('menu,header,back_button,icon')}
    />
    <Picture
      source={themeImage('close_button')}
      contentFit="contain"
      style={themed('menu,header,back_button,image', styles.hidden)}
    />
  </Touchable>
);

const circle: ViewStyle = {
  position: 'absolute',
  left: 25,
  width: 40,
  height: 40,
  borderRadius: 20,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: '#ffffff',
  boxShadow: '0 2px 8px rgba(0,0,0,0.12)',
};

const styles = StyleSheet.create({
  account: { ...circle, top: byDevice(45, 25, 5) },
  back: { ...circle, top: byDevice(50, 25, 5), display: 'none' },
  photo: { width: 30, height: 30, borderRadius: 15 },
  hidden: { display: 'none', width: 20, height: 20 },
});
