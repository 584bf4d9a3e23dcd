import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { configured, themed } from '@/core/theme';
import { Field } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';

const list = 'order_type_modal,site_list';

type Props = { placeholder: string; value: string; onChangeText: (text: string) => void; style?: StyleProp<ViewStyle> };

export const SearchBox = ({ placeholder, style, ...input }: Props) => (
  <Field
    {...input}
    kind="search"
    label={placeholder}
    placeholderTextColor={configured('order_type_modal,search_placeholder_color', '#C7CBD5')}
    before={<Icon name="search" style={themed(`${list},search,icon`, styles.icon)} />}
    style={[styles.field, style]}
    styles={{
      label: styles.hidden,
      box: themed(`${list},search,container`, styles.box),
      input: themed(`${list},search,input`, styles.input),
    }}
  />
);

export const NoResults = ({ searchText }: { searchText: string }) => (
  <Text style={themed(`${list},no_results,text`, styles.nothing)}>
    No results for <Text style={themed(`${list},no_results,text_bold`, styles.sought)}>{searchText}</Text>
  </Text>
);

const styles = StyleSheet.create({
  field: { marginBottom: 0 },
  hidden: { display: 'none' },
  box: { borderRadius: radius.round },
  icon: { marginLeft: space.large, fontSize: 18, color: colours.inkSoft },
  input: { paddingLeft: space.small },
  nothing: { ...type.body, padding: space.huge, textAlign: 'center', color: colours.inkSoft },
  sought: type.strong,
});
