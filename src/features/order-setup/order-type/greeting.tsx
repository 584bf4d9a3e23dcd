import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, column, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

const header = 'order_type_modal,header';

/** What a new order begins with. */
export const Greeting = ({ name, onReorder }: { name?: string | null; onReorder?: () => void }) => (
  <View style={themed(`${header},container`, styles.greeting)}>
    <Text role="heading" style={themed(`${header},title_text`, styles.title)}>{`Hey ${name || 'there'},`}</Text>
    <Text style={themed(`${header},subtitle_text`, styles.question)}>How would you like to order today?</Text>
    {onReorder && (
      <>
        <Touchable onPress={onReorder} style={themed(`${header},quick_reorder,container`, styles.card)}>
          <View style={styles.texts}>
            <Text style={themed(`${header},quick_reorder,title_text`, type.strong)}>Quick reorder</Text>
            <Text style={themed(`${header},quick_reorder,body_text`, type.detail)}>
              Your favourite orders in a single tap
            </Text>
          </View>
          <Icon name="arrow-up" size={20} color={colours.ink} style={themed(`${header},quick_reorder,icon`)} />
        </Touchable>
        <View style={styles.divider}>
          <View style={styles.line} />
          <Text style={themed(`${header},divider_text`, type.caption)}>OR</Text>
          <View style={styles.line} />
        </View>
      </>
    )}
  </View>
);

const styles = StyleSheet.create({
  greeting: { ...column, paddingTop: space.huge, paddingHorizontal: space.wide },
  title: type.title,
  question: { ...type.body, marginTop: space.tiny, color: colours.inkSoft },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: space.large,
    padding: space.large,
    borderRadius: radius.large,
    backgroundColor: colours.tint,
  },
  texts: { flex: 1, gap: space.hair },
  divider: { flexDirection: 'row', alignItems: 'center', gap: space.medium, marginTop: space.large },
  line: { flex: 1, height: 1, backgroundColor: colours.line },
});
