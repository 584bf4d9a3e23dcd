import { StyleSheet, type ViewStyle } from 'react-native';
import type { SignedInCustomer } from '@/core/model/customer';
import { configured, themed, themeImage } from '@/core/theme';
import { Icon, type IconWeight } from '@/ui/icon';
import { colours, radius } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Picture } from '@/ui/picture';
import { Touchable } from '@/ui/touchable';
import { byDevice } from './heights';

type MarkProps = { icon: string; weight: string; look: string; picture: string };

/** An icon and the brand's own picture. The theme's styles say which of them shows. */
const Mark = ({ icon, weight, look, picture }: MarkProps) => (
  <>
    <Icon name={icon} size={18} weight={configured<IconWeight>(weight, 'regular')} style={themed(`${look},icon`)} />
    <Picture source={themeImage(picture)} contentFit="contain" style={themed(`${look},image`, styles.hidden)} />
  </>
);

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
        <Photo
          uri={photo}
          icon="user"
          iconSize={18}
          style={themed('menu,header,account_button,user_image', styles.photo)}
        />
      ) : (
        <Mark icon="user" weight="menu,account_icon_style" look="menu,header,account_button" picture="account_icon" />
      )}
    </Touchable>
  );
}

/** Closes the menu's sheet. It shows where the theme has it. */
export const BackButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable label="Back" onPress={onPress} style={themed('menu,header,back_button,container', styles.back)}>
    <Mark icon="arrow-left" weight="menu,back_button_style" look="menu,header,back_button" picture="close_button" />
  </Touchable>
);

const circle: ViewStyle = {
  position: 'absolute',
  zIndex: 1,
  left: 25,
  width: 40,
  height: 40,
  borderRadius: radius.round,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: colours.paper,
  boxShadow: '0 2px 8px rgba(0,0,0,0.12)',
};

const styles = StyleSheet.create({
  account: { ...circle, top: byDevice(45, 25, 5) },
  back: { ...circle, top: byDevice(50, 25, 5), display: 'none' },
  photo: { width: 30, height: 30, borderRadius: radius.round },
  hidden: { display: 'none', width: 20, height: 20 },
});
