/*
 * Shows one page of typed support questions and hands the texts to its owner once nothing required
 * is missing. The texts are kept here by input id, and what is missing is worked out anew at each
 * drawing. A press either passes the texts on or marks the gaps and scrolls to the first of them,
 * using the positions that the fields noted when they were laid out.
 */
import { useRef, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { missingInputs } from '@/core/account/support-form';
import type { SupportFormInput } from '@/core/model/support';
import { configured, themed } from '@/core/theme';
import { Field, type FieldProps, FormScreen } from '@/ui/form';
import { haptic } from '@/ui/haptic';
import { useLifetime } from '@/ui/lifetime';
import { space, type } from '@/ui/look';
import { Text } from '@/ui/text';

/**
 * Keyed by input id; an input that hasn't been touched has no entry.
 */
type Texts = Partial<Record<string, string>>;

type Props = { inputs: SupportFormInput[]; isLast: boolean; sending: boolean; onFilled: (texts: Texts) => void };

/** The types that are typed in; an input of any other shows nothing. */
const typed: Partial<Record<string, Partial<FieldProps>>> = {
  text: { multiline: true, autoCapitalize: 'sentences' },
  email: { kind: 'email' },
  number: { kind: 'number', autoComplete: 'tel' },
  first_name: { kind: 'givenName' },
  last_name: { kind: 'familyName' },
};

/** How far below the top the first missing input is brought. */
const margin = 70;

export function InputsPage({ inputs, isLast, sending, onFilled }: Props) {
  const life = useLifetime();
  const body = useRef<ScrollView>(null);
  // Maps an input's id to its top edge within the scrolled content. One map lasts as long as the
  // page, and writing to it causes no redraw, which layout events would otherwise set off again
  // and again.
  const tops = useRef(new Map<string, number>()).current;
  const [texts, setTexts] = useState<Texts>({});
  // Set by the first press that finds a gap and not cleared again. From then on a field's error
  // goes as soon as it is filled and comes back if it is emptied.
  const [showRequiredLabels, setShowRequiredLabels] = useState(false);
  const missing = missingInputs(inputs, texts);

  const press = () => {
    if (missing.length === 0) return onFilled(texts);
    setShowRequiredLabels(true);
    // A first gap at 400 scrolls to 330, leaving some room above it; one at 30 would give -40 and
    // is held at 0. A field that hasn't been measured counts as lying at the top.
    body.current?.scrollTo({ y: Math.max((tops.get(missing[0].id) ?? 0) - margin, 0) });
    life.after(100, () => haptic('notificationError'));
  };

  // `position` counts the inputs left after filtering, so the first one drawn gets no extra space
  // above its heading even if hidden inputs came before it. Both text updates start from `before`,
  // so an edit and a trim that fall together don't undo each other. Without a description, the
  // name serves as the accessible label.
  const field = (input: SupportFormInput, position: number) => {
    const { id, name, description } = input;
    return (
      <View key={id} onLayout={({ nativeEvent }) => tops.set(id, nativeEvent.layout.y)}>
        {name ? (
          <Text role="heading" style={[position > 0 && styles.later, themed(headingThemes, styles.heading)]}>
            {name}
          </Text>
        ) : null}
        <Field
          {...typed[input.type]}
          label={description ?? ''}
          aria-label={description || name}
          value={texts[id] ?? ''}
          onChangeText={(text) => setTexts((before) => ({ ...before, [id]: text }))}
          onBlur={() => setTexts((before) => ({ ...before, [id]: before[id]?.trim() }))}
          error={showRequiredLabels && missing.includes(input) ? 'This field is required' : null}
          placeholderTextColor={configured('support_form,input_placeholder_color', 'rgba(0,0,0,0.5)')}
          styles={{ label: themed('support_form,input'), input: themed(inputThemes) }}
        />
      </View>
    );
  };

  // Inputs whose type has no entry in `typed` are dropped here. The button hands over to `press`,
  // which does the checking, so it isn't disabled while something is missing.
  return (
    <>
      <FormScreen.Body ref={body}>{inputs.filter(({ type }) => typed[type]).map(field)}</FormScreen.Body>
      <FormScreen.Action
        parent="signup_modal"
        title={isLast ? 'Send' : 'Continue'}
        loading={sending}
        onPress={press}
        footStyle={themed(['support,button_container', 'support_form,button_container'])}
      />
    </>
  );
}

const headingThemes = ['account_page,title_text', 'support,title_text', 'support_form,title'];
const inputThemes = ['support,button,container', 'support,form_input,input_text', 'support_form,input'];

/**
 * `later` sets a heading off from the field before it.
 */
const styles = StyleSheet.create({
  heading: { ...type.title, marginBottom: space.small },
  later: { marginTop: 50 },
});
