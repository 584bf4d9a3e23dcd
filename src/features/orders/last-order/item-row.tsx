/*
 * Draws one item of an earlier order as a checkbox row, with its options and messages under the
 * name. It keeps no state: the parent says whether it is ticked, and a press only calls back.
 */
import { StyleSheet, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import type { LastOrderRow } from '@/core/reorder/last-order';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/**
 * Without onPress the row is disabled but still shows its tick. isBlocked only fades the row, so a
 * caller that blocks one must also leave out onPress.
 */
type Props = { row: LastOrderRow; isTicked: boolean; onPress?: () => void };

/**
 * The options are texts within one text, so they wrap like a sentence. The comma stands outside
 * the struck text: with a struck second option, 'Cheese, Onion' has its line through Onion alone.
 * The check is mounted anew each time the row is ticked.
 */
export const ItemRow = ({ row: { item, options, messages, isBlocked }, isTicked, onPress }: Props) => (
  <Touchable
    role="checkbox"
    state={{ checked: isTicked }}
    disabled={!onPress}
    onPress={onPress}
    style={[styles.row, isBlocked && styles.blocked]}
  >
    <View style={[styles.circle, isTicked && styles.ticked]}>
      {isTicked && (
        <Motion movement="zoomIn" duration={300}>
          <Icon name="check" size={16} weight="solid" color={colours.paper} />
        </Motion>
      )}
    </View>
    <View style={styles.texts}>
      <Text style={styles.name}>{plainText(item.name)}</Text>
      {options.length > 0 && (
        <Text style={type.detail}>
          {options.map(({ name, isStruck }, at) => (
            <Text key={at}>
              {at > 0 && ', '}
              <Text style={isStruck && styles.struck}>{name}</Text>
            </Text>
          ))}
        </Text>
      )}
      {messages.length > 0 && <Text style={styles.messages}>{messages.join('\n')}</Text>}
    </View>
  </Touchable>
);

/**
 * The circle has a fixed size and keeps its border when ticked, so the texts beside it don't
 * shift.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.large, paddingVertical: space.medium },
  blocked: { opacity: 0.7 },
  circle: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: radius.round,
    borderColor: colours.inkFaint,
  },
  ticked: { borderColor: colours.ink, backgroundColor: colours.ink },
  texts: { flex: 1, gap: space.hair },
  name: { ...type.strong, textTransform: 'uppercase' },
  struck: { textDecorationLine: 'line-through' },
  messages: { ...type.detail, fontStyle: 'italic', color: colours.error },
});
