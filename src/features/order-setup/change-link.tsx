import { StyleSheet } from 'react-native';
import { themed } from '@/core/theme';
import { space, type } from '@/ui/look';
import { Text } from '@/ui/text';

/** Says that what it stands in can be pressed. */
export const ChangeLink = () => (
  <Text style={themed(['buttons,button_link,text', 'order_type_modal,site_card,button,link,text'], styles.link)}>
    Change
  </Text>
);

const styles = StyleSheet.create({ link: { ...type.label, marginRight: space.large } });
