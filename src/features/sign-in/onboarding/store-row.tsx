import { StyleSheet, View } from 'react-native';
import { type Site, streetAddress } from '@/core/model/site';
import { themed } from '@/core/theme';
import { inset } from '@/features/sign-in/blocks';
import { Button } from '@/ui/button';
import { fonts } from '@/ui/fonts';
import { buttonRoom, colours, radius, space, type } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

type Props = {
  site: Site;
  distance: string;
  isTapped: boolean;
  changingSite: boolean;
  onTap: () => void;
  onChoose: () => void;
};

/** A store to choose; the one that was tapped has the button below it. */
export function StoreRow({ site, distance, isTapped, changingSite, onTap, onChoose }: Props) {
  const box = isTapped
    ? themed('order_type_modal,site_list,item,container_selected', styles.tapped)
    : themed('order_type_modal,site_list,item,container');
  return (
    <View style={[styles.row, box]}>
      <Touchable
        state={{ expanded: isTapped }}
        onPress={onTap}
        style={themed('order_type_modal,site_list,item,inner_container', styles.inner)}
      >
        {site.image ? (
          <View style={themed('order_type_modal,site,image,container', styles.circle)}>
            <Photo uri={site.image} icon="store" style={themed('order_type_modal,site,image,image', styles.picture)} />
          </View>
        ) : null}
        <View style={styles.texts}>
          <View style={styles.nameLine}>
            <Text numberOfLines={2} style={[styles.name, isTapped && styles.bold]}>
              {site.name}
            </Text>
            <Text style={themed('order_type_modal,site,distance_text', type.detail)}>{distance}</Text>
          </View>
          <Text numberOfLines={3} style={themed('order_type_modal,site,address_text', type.detail)}>
            {streetAddress(site)}
          </Text>
        </View>
      </Touchable>
      {isTapped && (
        <View style={styles.button}>
          <Button title="Set as my local" loading={changingSite} onPress={onChoose} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { borderTopWidth: 1, borderTopColor: colours.line },
  tapped: { backgroundColor: colours.tint },
  inner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.large,
    paddingVertical: space.large,
    paddingHorizontal: inset,
  },
  circle: { width: 50, height: 50, borderRadius: radius.round, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  texts: { flex: 1, gap: space.hair },
  nameLine: { flexDirection: 'row', alignItems: 'baseline', gap: space.small },
  name: { ...type.body, flex: 1 },
  bold: { fontFamily: fonts.bold },
  button: { ...buttonRoom, paddingBottom: space.large },
});
