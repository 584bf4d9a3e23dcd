/*
 * Lays out the scrolling content of an offer sheet: a centred heading with an optional
 * description, a slot for rules, and the children that hold the offer itself. The body reports its
 * visible height and its content height into state, and an arrow is laid over the bottom edge once
 * the content is clearly the taller of the two. The first scroll event fades that arrow out, and
 * nothing brings it back while the component stays mounted.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import { configured, themed } from '@/core/theme';
import { notched } from '@/features/customise/theme-keys';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Sheet } from '@/ui/sheet';
import { Text } from '@/ui/text';

export const offerThemes = {
  handle: ['content_modal,drag_icon'],
  panel: ['content_modal,content_container_modal', 'upsell_modal,container'],
};

/**
 * `kind` selects both the theme path of the content container and the entry of the same name in
 * `styles`. A new kind therefore needs its own style entry, even an empty one like `promotion`.
 */
type Props = {
  kind: 'upsell' | 'promotion';
  heading: { name: string; description?: string };
  rules?: ReactNode;
  children: ReactNode;
};

/**
 * `both('title_text')` gives `product_modal,title_text` and then `upsell_modal,title_text`.
 */
const both = (element: string) => [`product_modal,${element}`, `upsell_modal,${element}`];

/** The scrolling part of the upsell and combo sheets. An arrow hints at more content until the first scroll. */
export function OfferBody({ kind, heading: { name, description }, rules, children }: Props) {
  // Both heights are 0 until measured, and the `outer > 0` test keeps the arrow away until layout
  // has run. An overflow of up to `space.large` shows no arrow either.
  const [outer, setOuter] = useState(0);
  const [inner, setInner] = useState(0);
  // Once true, the arrow stays mounted so that its fade-out can play, and its pulse stops.
  const [wasScrolled, setScrolled] = useState(false);
  const hint = 'upsell_modal,promotion,scroll_animation';
  return (
    <View style={styles.shrinking}>
      <Sheet.Body
        style={themed(notched('product_modal,scroll_container_edit', '_iphonex'), styles.shrinking)}
        onLayout={({ nativeEvent }) => setOuter(nativeEvent.layout.height)}
        onContentSizeChange={(_, height) => setInner(height)}
        onScroll={() => setScrolled(true)}
      >
        <View style={themed('upsell_modal,header_container', styles.heading)}>
          <Text role="heading" style={themed(both('title_text'), styles.title)}>
            {plainText(name)}
          </Text>
          {description ? (
            <Text style={themed(both('description_text'), styles.description)}>{plainText(description)}</Text>
          ) : null}
        </View>
        <View style={styles.rules}>{rules}</View>
        <View style={themed([...both('content,container'), `upsell_modal,${kind},content,container`], styles[kind])}>
          {children}
        </View>
      </Sheet.Body>
      {outer > 0 && inner > outer + space.large && (
        <Motion
          movement={wasScrolled ? 'fadeOut' : 'fadeIn'}
          duration={500}
          style={themed(`${hint},container`, styles.hint)}
        >
          <Motion
            movement="pulse"
            duration={1200}
            loop
            playing={!wasScrolled}
            style={themed(`${hint},animation`, styles.arrow)}
          >
            <Icon name="angle-down" size={24} color={configured('upsell_modal,scroll_animation_color', '#777777')} />
          </Motion>
        </Motion>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  shrinking: { flexShrink: 1 },
  heading: { gap: space.tiny, paddingHorizontal: space.wide, paddingTop: space.huge, paddingBottom: space.medium },
  title: { ...type.title, textAlign: 'center' },
  description: { ...type.detail, textAlign: 'center' },
  rules: { alignItems: 'center' },
  upsell: { paddingTop: space.small, paddingBottom: 40 },
  promotion: {},
  hint: { position: 'absolute', bottom: 15, alignSelf: 'center', pointerEvents: 'none' },
  arrow: {
    padding: space.small,
    borderRadius: radius.round,
    backgroundColor: colours.paper,
    boxShadow: `0 1px 6px ${colours.line}`,
  },
});
