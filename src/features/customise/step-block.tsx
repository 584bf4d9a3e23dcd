import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import { themed } from '@/core/theme';
import { Button } from '@/ui/button';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { Text } from '@/ui/text';

export const stepTheme = 'upsell_modal,promotion';

type Props = {
  title: string;
  chosen: { name: string; image?: string | null; detail?: string } | undefined;
  /** The link beside what was chosen. */
  undo: { title: string; onPress: () => void };
  /** What there is to choose from. */
  children: ReactNode;
};

/** A step of a combo, or a side of a half & half: what it can be, or what it is. */
export const StepBlock = ({ title, chosen, undo, children }: Props) => (
  <View role="group" aria-label={title} style={styles.step}>
    <View style={themed(`${stepTheme},header`, styles.header)}>
      <Text role="heading" style={[themed(`${stepTheme},title`, styles.title), chosen && styles.done]}>
        {title}
      </Text>
      {chosen && (
        <Icon
          name="check-circle"
          size={20}
          weight="solid"
          color={colours.success}
          style={themed(`${stepTheme},selected_item,icon`)}
        />
      )}
    </View>
    {chosen ? (
      <View style={themed(`${stepTheme},selected_item,container`, styles.chosen)}>
        {chosen.image ? (
          <Picture uri={chosen.image} style={themed(`${stepTheme},selected_item,image`, styles.picture)} />
        ) : null}
        <View style={styles.texts}>
          <Text style={themed(`${stepTheme},selected_item,title_text`, type.strong)}>{plainText(chosen.name)}</Text>
          {chosen.detail ? (
            <Text style={themed(`${stepTheme},selected_item,modifier_text`, type.detail)}>{chosen.detail}</Text>
          ) : null}
        </View>
        <Button type="link" parent="upsell_modal" {...undo} />
      </View>
    ) : (
      children
    )}
  </View>
);

export const card = { borderWidth: 1, borderColor: colours.line, borderRadius: radius.large };

const styles = StyleSheet.create({
  step: { marginBottom: space.large },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    paddingHorizontal: space.wide,
    paddingVertical: space.small,
  },
  title: { ...type.heading, flexShrink: 1 },
  done: { color: colours.inkSoft },
  chosen: {
    ...card,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    marginHorizontal: space.wide,
    padding: space.medium,
  },
  picture: { width: 64, height: 64, borderRadius: radius.medium },
  texts: { flex: 1 },
});
