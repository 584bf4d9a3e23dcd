/*
 * Draws one promotion as a card with two looks, chosen by counting its completed rules. When all
 * are completed, the content is faded and carries a COMPLETE label. Otherwise the card has another
 * themed background and, from two rules up, a row of boxes with a check in each completed one.
 */
import { StyleSheet, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import type { Promotion } from '@/core/model/promotion';
import { themed } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';

/** A challenge, and how far the customer has come with its rules. */
export function Challenge({ promotion }: { promotion: Promotion }) {
  // Missing rules become an empty list, and 0 of 0 counts as complete.
  const rules = promotion.rules ?? [];
  // With three rules, two of them completed, `done` is 2: the card isn't complete, and its boxes
  // are read out as '2 of 3 done'.
  const done = rules.filter(({ completed }) => completed).length;
  const isComplete = done === rules.length;
  return (
    <View style={themed(isComplete ? 'container_bg' : 'primary_container_bg', styles.card)}>
      <View style={[styles.content, isComplete && styles.faded]}>
        <Text style={styles.name}>{plainText(promotion.name)}</Text>
        <Text style={styles.description}>{plainText(promotion.description)}</Text>
        {isComplete && (
          <View style={styles.label}>
            <Text style={styles.complete}>COMPLETE</Text>
          </View>
        )}
        {!isComplete && rules.length > 1 && (
          <View accessible role="img" aria-label={`${done} of ${rules.length} done`} style={styles.boxes}>
            {rules.map(({ completed }, at) => (
              <View key={at} style={styles.box}>
                {completed && <Icon name="check" weight="solid" />}
              </View>
            ))}
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * `as const` keeps the literal types that text styles demand; a plain `string` wouldn't fit them.
 */
const capitals = { textAlign: 'center', textTransform: 'uppercase', color: colours.ink } as const;
/**
 * Shared by the COMPLETE label and the boxes.
 */
const white = { borderRadius: radius.round, backgroundColor: colours.paper };

/**
 * In a spread the later entry wins, so `capitals` sets its ink colour and centring over whatever
 * the `type` styles hold.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: space.large,
    marginBottom: space.large,
    padding: space.wide,
    borderWidth: 1,
    borderColor: '#000000',
    borderRadius: 15,
  },
  content: { alignItems: 'center', gap: space.small },
  faded: { opacity: 0.5 },
  name: { ...type.strong, ...capitals, fontFamily: fonts.bold },
  description: { ...type.caption, ...capitals },
  label: { ...white, paddingHorizontal: space.medium, paddingVertical: space.tiny },
  complete: { ...capitals, fontFamily: fonts.bold, fontSize: 10 },
  boxes: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: space.small, marginTop: space.tiny },
  box: { ...white, width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
});
