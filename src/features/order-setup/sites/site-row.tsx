import { StyleSheet, View } from 'react-native';
import { type Site, streetAddress } from '@/core/model/site';
import type { ListedSite } from '@/core/sites/finding';
import { callSite } from '@/core/sites/reach';
import { themed } from '@/core/theme';
import { colours, radius, rowTexts, space, touchSize, type, wrappingRow } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { memo } from '@/ui/redraw';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = ListedSite & {
  distance: string;
  isExpanded: boolean;
  onExpand: (site: Site) => void;
  onSelect: (site: Site) => void;
};

const list = 'order_type_modal,site_list';
const ofSite = 'order_type_modal,site';

/** A store of the list. A tap shows its buttons. */
export const SiteRow = memo(function SiteRow(props: Props) {
  const { site, caption, isCurrent = false, distance, isExpanded, onExpand, onSelect } = props;
  return (
    <View>
      {caption ? (
        <Text role="heading" style={themed(`${list},caption_text`, styles.caption)}>
          {caption}
        </Text>
      ) : null}
      <View
        style={[
          themed(`${list},item,container`, styles.row),
          isCurrent && themed(`${list},item,container_selected`, styles.current),
        ]}
      >
        {isCurrent && <View style={themed(`${list},selected_store_bar`, styles.bar)} />}
        <Touchable
          disabled={isCurrent}
          state={isCurrent ? undefined : { expanded: isExpanded }}
          onPress={() => onExpand(site)}
          style={themed(`${list},item,inner_container`, styles.inner)}
        >
          {site.image ? (
            <View style={themed(`${ofSite},image,container`)}>
              <Picture uri={site.image} style={themed(`${ofSite},image,image`, styles.picture)} />
            </View>
          ) : null}
          <View style={styles.texts}>
            <Text
              numberOfLines={2}
              style={[themed(`${ofSite},title_text`, type.strong), isCurrent && themed(`${list},selected,title_text`)]}
            >
              {site.name}
            </Text>
            <Text
              numberOfLines={3}
              style={[
                themed(`${ofSite},address_text`, type.detail),
                isCurrent && themed(`${list},selected,address_text`),
              ]}
            >
              {streetAddress(site)}
            </Text>
            {isCurrent && (
              <View style={themed(`${list},current_store,container`, styles.hidden)}>
                <Text style={themed(`${list},current_store,text`, type.caption)}>Current Store</Text>
              </View>
            )}
          </View>
          {distance ? <Text style={themed(`${ofSite},distance_text`, type.detail)}>{distance}</Text> : null}
        </Touchable>
        {isExpanded && (
          <View style={styles.buttons}>
            {site.phone ? (
              <Touchable onPress={() => callSite(site)} style={themed(`${list},call,container`, styles.call)}>
                <Text style={themed(`${list},call,text`, type.label)}>Call</Text>
              </Touchable>
            ) : null}
            <Touchable onPress={() => onSelect(site)} style={themed(`${list},select_store,container`, styles.select)}>
              <Text style={themed(`${list},select_store,text`, styles.selectText)}>Select Store</Text>
            </Touchable>
          </View>
        )}
      </View>
    </View>
  );
});

const button = {
  minHeight: touchSize,
  alignItems: 'center',
  justifyContent: 'center',
  borderRadius: radius.round,
} as const;

const styles = StyleSheet.create({
  caption: { ...type.label, marginTop: space.large, marginBottom: space.small, marginHorizontal: space.wide },
  row: { borderBottomWidth: 1, borderBottomColor: colours.line },
  current: { borderBottomWidth: 0, backgroundColor: colours.tint },
  bar: { position: 'absolute', top: 0, bottom: 0, width: space.tiny, backgroundColor: colours.ink },
  inner: {
    ...wrappingRow,
    gap: space.medium,
    paddingVertical: space.large,
    paddingHorizontal: space.wide,
  },
  picture: { width: 48, height: 48, borderRadius: radius.round, backgroundColor: colours.tint },
  texts: { ...rowTexts, gap: space.hair },
  hidden: { display: 'none' },
  buttons: { flexDirection: 'row', gap: space.small, paddingHorizontal: space.wide, paddingBottom: space.large },
  call: { ...button, flex: 1, backgroundColor: colours.tint },
  select: { ...button, flex: 2, backgroundColor: colours.ink },
  selectText: { ...type.label, color: colours.paper },
});
