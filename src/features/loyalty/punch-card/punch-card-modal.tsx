/*
 * Shows a punch card in a centred sheet, with its title, its description and the count of items
 * earned. Card and count come from whoever opens the scene and aren't worked out again here.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SceneProps } from '@/core/navigation/scenes';
import { colours, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';

/** Explains a punch card. */
export function PunchCardModal({ card, usedItems, close }: SceneProps<'punchCard'>) {
  // The button closes the sheet through this handle, and the scene's `close` follows from
  // `onClosed`; calling `close` directly would go round the sheet's own closing.
  const sheet = useRef<SheetHandle>(null);
  return (
    <Sheet ref={sheet} centered maxHeight={0.9} onClosed={close} styles={layers} themes={unthemed}>
      <Sheet.Title style={styles.title}>{card.title}</Sheet.Title>
      <Sheet.Body>
        <Sheet.Message style={styles.description}>{card.description}</Sheet.Message>
        <View style={styles.earned}>
          <Picture uri={card.initial_image} contentFit="contain" style={styles.icon} />
          <Text style={type.strong}>{`${usedItems} / ${card.items} items earned`}</Text>
        </View>
      </Sheet.Body>
      <Sheet.Action title="Close" onPress={() => sheet.current?.close()} />
    </Sheet>
  );
}

/** The theme's looks for sheets, their titles' colour too, are made for those that come from below. */
const unthemed = { screen: [], panel: [] };

/**
 * On a screen 400 wide the content takes 352; at 600 the 88% would be 528, so the limit of 420
 * holds.
 */
const layers = StyleSheet.create({ content: { width: '88%', maxWidth: 420, maxHeight: '90%', alignSelf: 'center' } });

const styles = StyleSheet.create({
  title: { color: colours.ink },
  description: { ...type.body, marginBottom: space.large },
  earned: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.small,
    marginBottom: space.small,
  },
  icon: { width: 18, height: 18 },
});
