import { StyleSheet, View, type ViewStyle } from 'react-native';
import { plainText } from '@/core/model/character-references';
import type { Promotion } from '@/core/model/promotion';
import { themed, themeImage } from '@/core/theme';
import { withEndings } from '@/features/customise/theme-keys';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Photo } from '@/ui/photo';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

export const theme = 'menu,header,promotion';

type Props = { banner: Promotion; badge: string | null; place: ViewStyle; onPress: () => void };

/** A promotion's banner: its picture alone, or its texts with a small picture. */
export function Banner({ banner, badge, place, onPress }: Props) {
  const { name, description, image, use_banner_image, hide_add_button, custom_banner } = banner;
  const isPicture = use_banner_image !== false && Boolean(image);
  const disabled = badge !== null && !custom_banner;
  return (
    <Touchable
      label={plainText([name, description, badge].filter(Boolean).join(', '))}
      disabled={disabled}
      onPress={onPress}
      style={[place, themed(withEndings(`${theme},container`, [isPicture && '_full_image']), styles.banner)]}
    >
      {isPicture ? (
        <Photo uri={image} icon="tag" style={themed(`${theme},full_image`, styles.filling)} />
      ) : (
        <Words {...banner} />
      )}
      {!isPicture && !hide_add_button && !disabled && (
        <Motion movement="zoomIn" style={themed(`${theme},add_button,container`, styles.add)}>
          <Icon name="plus" color={colours.paper} weight="solid" style={themed(`${theme},add_button,icon`)} />
        </Motion>
      )}
      {badge && (
        <View style={themed(`${theme},applied_badge,container`, styles.badge)}>
          <Text style={themed(`${theme},applied_badge,text`, styles.badgeText)}>{badge}</Text>
        </View>
      )}
    </Touchable>
  );
}

function Words({ name, description, image }: Promotion) {
  const ground = themeImage('promotion_banner');
  return (
    <>
      {ground && <Picture source={ground} style={themed(`${theme},background_image`, styles.ground)} />}
      <View style={themed(`${theme},text_container`, styles.texts)}>
        <Text numberOfLines={1} style={themed(`${theme},title_text`, type.strong)}>
          {plainText(name)}
        </Text>
        {description ? (
          <Text numberOfLines={2} style={themed(`${theme},body_text`, type.detail)}>
            {plainText(description)}
          </Text>
        ) : null}
      </View>
      {image ? (
        <View style={themed(`${theme},image,container`, styles.side)}>
          <Photo uri={image} icon="tag" style={themed(`${theme},image,image`, styles.filling)} />
        </View>
      ) : null}
    </>
  );
}

const corner = {
  position: 'absolute',
  right: space.small,
  bottom: space.small,
  borderRadius: radius.round,
  backgroundColor: colours.ink,
} as const;

const styles = StyleSheet.create({
  banner: {
    height: 105,
    flexDirection: 'row',
    overflow: 'hidden',
    borderRadius: radius.large,
    backgroundColor: colours.tint,
  },
  filling: { width: '100%', height: '100%' },
  ground: { ...StyleSheet.absoluteFill, opacity: 0.1 },
  texts: { flex: 1, justifyContent: 'center', gap: space.hair, paddingHorizontal: space.large },
  side: { width: '30%' },
  add: { ...corner, padding: 7 },
  badge: { ...corner, paddingHorizontal: space.medium, paddingVertical: space.tiny },
  badgeText: { ...type.label, textTransform: 'uppercase', color: colours.paper },
});
