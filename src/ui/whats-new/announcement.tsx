/*
 * Shows a sheet that lists new features, with its texts and items taken from the theme. They are
 * read into state once, when the component is created, and drawing works from that copy. The
 * button does not call the host itself: it closes the sheet through a ref, and the sheet has
 * `onClosed` to report with. The sheet waits a second before it appears.
 */
import React from 'react';
import { StyleSheet, View } from 'react-native';
import { configured, themed } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { colours, radius, space, textSize, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';

/**
 * Each field is optional because the items come from the theme; an item without a title or body
 * still gets its row.
 */
type Feature = { image?: string | null; title?: string; body?: string };

/**
 * The second argument is what holds where the theme has no entry. Without items the list is empty,
 * and the sheet still shows its heading, description and button.
 */
const readTexts = () => ({
  newFeaturesTitle: configured('newFeatures,title', "What's new?"),
  newFeaturesDescription: configured('newFeatures,description', "We've made a few updates..."),
  newFeaturesButtonText: configured('newFeatures,button_text', 'Continue'),
  newFeatures: configured<Feature[]>('newFeatures,items', []),
});

/** One announcement, as the theme has it when it is first drawn. */
export class Announcement extends React.Component<{ onClosed: () => void }, ReturnType<typeof readTexts>> {
  /**
   * Set once for each instance and not changed afterwards, so the position of a feature can serve
   * as its key. To show other texts the component has to be mounted anew.
   */
  state = readTexts();
  /**
   * Null during the delay, as the sheet draws nothing until then, hence the `?.` where the button
   * closes it.
   */
  private sheet = React.createRef<SheetHandle>();

  render() {
    const { newFeaturesTitle, newFeaturesDescription, newFeaturesButtonText, newFeatures } = this.state;
    return (
      <Sheet
        ref={this.sheet}
        onClosed={this.props.onClosed}
        delay={1000}
        styles={{ panel: styles.panel }}
        themes={{ panel: ['content_modal,content_container_modal', 'payinstore_modal,container'] }}
      >
        <Sheet.Body style={themed(scrollThemes)}>
          <Sheet.Title style={themed('new_features_modal,title_text', styles.title)}>{newFeaturesTitle}</Sheet.Title>
          <Text style={themed('new_features_modal,description_text', styles.description)}>
            {newFeaturesDescription}
          </Text>
          <View style={themed('new_features_modal,feature_items_container', styles.features)}>
            {newFeatures.map(({ image, title, body }, position) => (
              <View key={position} style={styles.feature}>
                <Picture uri={image} style={styles.picture} />
                <View style={styles.texts}>
                  <Text style={styles.featureTitle}>{title}</Text>
                  <Text style={styles.featureBody}>{body}</Text>
                </View>
              </View>
            ))}
          </View>
        </Sheet.Body>
        <View style={styles.actions}>
          <Sheet.Action title={newFeaturesButtonText} onPress={() => this.sheet.current?.close()} />
        </View>
      </Sheet>
    );
  }
}

/**
 * On a notched phone the list has two keys, elsewhere one. The spread of an empty list keeps a
 * `false` out of it.
 */
const scrollThemes = [
  'payinstore_modal,scroll_container_edit',
  ...(isNotchedPhone ? ['payinstore_modal,scroll_container_edit_iphonex'] : []),
];

/**
 * `Sheet.Title` lays a given style over its own, so what `title` leaves out, such as the line
 * height of 24, still comes from there. In a feature's row `texts` takes the width beside the
 * picture, so that long lines wrap.
 */
const styles = StyleSheet.create({
  panel: { backgroundColor: colours.ground },
  actions: { paddingTop: space.medium },
  title: {
    marginTop: space.huge,
    paddingHorizontal: space.wide,
    fontFamily: fonts.bold,
    fontSize: textSize.title,
    textAlign: 'center',
    color: colours.ink,
  },
  description: { ...type.body, marginVertical: space.medium, paddingHorizontal: space.wide, textAlign: 'center' },
  features: {
    gap: space.large,
    marginTop: space.medium,
    marginHorizontal: space.wide,
    paddingVertical: space.wide,
    borderTopWidth: 1,
    borderColor: colours.line,
  },
  feature: { flexDirection: 'row', alignItems: 'center', gap: space.large },
  picture: { width: 48, height: 48, borderRadius: radius.round, backgroundColor: colours.tint },
  texts: { flex: 1, gap: space.hair },
  featureTitle: { fontFamily: fonts.bold, fontSize: textSize.body, color: colours.ink },
  featureBody: type.detail,
});
