import { StyleSheet, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import { separator } from '@/core/model/list-text';
import type { Reward } from '@/core/model/promotion';
import type { Refused } from '@/core/promotions/redeem';
import { themed } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { Icon } from '@/ui/icon';
import { colours, radius, space, type } from '@/ui/look';
import { SuccessAnimation } from '@/ui/success-animation';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

// How the outcome of a code or a claimed reward is shown.

const errorTheme = 'promotions_modal,code_input,error';

export const Refusal = ({ refused, onSignIn }: { refused: Refused; onSignIn?: () => void }) => (
  <View role="alert" style={themed(`${errorTheme},container`, styles.refusal)}>
    <Icon name="exclamation-circle" size={20} color={colours.error} style={themed(`${errorTheme},icon`)} />
    <View style={styles.texts}>
      <Text style={themed(`${errorTheme},title_text`, type.label)}>{refused.title}</Text>
      <Text style={themed(`${errorTheme},body_text`, type.detail)}>{refused.body}</Text>
      {refused.signIn && onSignIn && (
        <Touchable onPress={onSignIn} hitSlop={12}>
          <Text style={themed(`${errorTheme},action_text`, styles.link)}>Sign up / log in</Text>
        </Touchable>
      )}
    </View>
  </View>
);

export const Unlocked = ({ rewards }: { rewards: Reward[] }) => (
  <Text role="status" style={themed('promotions_modal,unlocked_promotion,text', styles.unlocked)}>
    You have unlocked{' '}
    {rewards.flatMap(({ id, name }, at) => [
      separator(at, rewards.length),
      <Text key={`${at}:${id}`} style={themed('promotions_modal,unlocked_promotion,text_bold', styles.bold)}>
        {plainText(name)}
      </Text>,
    ])}
  </Text>
);

export const SuccessMark = ({ family }: { family: 'promotions_modal' | 'code_modal' }) => (
  <View style={themed(`${family},code_accepted,loading_container`, styles.markRoom)}>
    <SuccessAnimation style={themed(`${family},code_accepted,loading_animation`, styles.mark)} />
  </View>
);

const styles = StyleSheet.create({
  refusal: {
    flexDirection: 'row',
    gap: space.medium,
    padding: space.medium,
    borderRadius: radius.medium,
    backgroundColor: colours.tint,
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: space.hair },
  link: { ...type.label, marginTop: space.tiny, textDecorationLine: 'underline' },
  unlocked: { ...type.heading, fontFamily: fonts.regular, textAlign: 'center' },
  bold: { fontFamily: fonts.bold },
  markRoom: { alignItems: 'center', paddingTop: space.huge },
  mark: { height: 96 },
});
