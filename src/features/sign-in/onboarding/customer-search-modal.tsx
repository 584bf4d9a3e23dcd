import { useEffect, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { besideDialCode, type Dialling } from '@/core/contact/phone-number';
import { themed } from '@/core/theme';
import {
  Fields,
  Foot,
  FormButton,
  Problem,
  SkipBar,
  StepHeader,
  StepLine,
  signUpThemes,
  Terms,
} from '@/features/sign-in/blocks';
import { DialCode } from '@/features/sign-in/number/country-picker';
import type { NumberProof } from '@/features/sign-in/number/proof';
import { readNumberAtStore } from '@/features/sign-in/number/selected-store';
import { ClearOfKeyboard } from '@/platform/keyboard';
import { Busy, Field } from '@/ui/form';
import { colours, space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { ModalDragIcon, Sheet } from '@/ui/sheet';
import { StatusBarLook } from '@/ui/status-bar';

type Props = { proof: NumberProof; dialling: Dialling; openPicker: () => void; onSkip?: () => void };

/** The first step. It looks like a sheet, but is the page itself: nothing closes it. */
export function CustomerSearchModal({ proof, dialling, openPicker, onSkip }: Props) {
  const [mobile, setMobile] = useState('');
  const [isInvalid, setInvalid] = useState(false);
  // The first tap beside the panel empties the field a second later, unless the person has gone on by then.
  const [emptying, setEmptying] = useState<'never' | 'due' | 'over'>('never');
  useEffect(() => {
    if (emptying !== 'due') return;
    const timer = setTimeout(() => {
      setMobile('');
      setEmptying('over');
    }, 1000);
    return () => clearTimeout(timer);
  }, [emptying]);

  const { busy, error } = proof.state;
  const number = readNumberAtStore(mobile, dialling);
  const goOn = () => emptying === 'due' && setEmptying('over');
  const tapOutside = () => {
    Keyboard.dismiss();
    if (emptying === 'never') setEmptying('due');
  };
  const sendCode = () => {
    Keyboard.dismiss();
    goOn();
    setInvalid(!number);
    if (number) proof.send(number);
  };

  return (
    <ClearOfKeyboard style={themed(signUpThemes.screen, styles.screen)}>
      <StatusBarLook of="signup_modal" />
      <Pressable aria-hidden tabIndex={-1} onPress={tapOutside} style={themed(signUpThemes.overlay, styles.shade)} />
      <Motion movement="slideInUp" duration={300} curve="ease-out" style={themed(signUpThemes.content, styles.content)}>
        <ModalDragIcon
          onPress={tapOutside}
          style={themed(signUpThemes.handle)}
          stripStyle={themed(signUpThemes.strip)}
        />
        <View style={themed(signUpThemes.panel, styles.panel)}>
          <Sheet.Body keyboardShouldPersistTaps="handled" bounces={false}>
            <StepHeader title="Hey there!" />
            <StepLine>Let's start with your phone number</StepLine>
            <Fields>
              <Field
                label="Phone number"
                kind="phone"
                value={mobile}
                onChangeText={(typed) => {
                  goOn();
                  setInvalid(false);
                  setMobile(besideDialCode(typed, dialling));
                }}
                onSubmitEditing={sendCode}
                before={<DialCode {...dialling} textTheme="form_input,country_code,input_text" onPress={openPicker} />}
                styles={{ input: themed('signup_modal,input_text') }}
              />
            </Fields>
            <Problem text={isInvalid ? 'Please enter a valid phone number' : error} />
            <FormButton title="Continue" disabled={!number} loading={busy !== null} onPress={sendCode} />
            <View style={styles.terms}>
              <Terms />
            </View>
            {!onSkip && <Foot />}
          </Sheet.Body>
          {onSkip && <SkipBar onPress={onSkip} />}
        </View>
      </Motion>
      {busy && <Busy />}
    </ClearOfKeyboard>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: colours.shade, cursor: 'auto' },
  content: { maxHeight: '100%' },
  panel: { flexShrink: 1, borderTopLeftRadius: 35, borderTopRightRadius: 35, backgroundColor: colours.paper },
  terms: { marginVertical: space.large },
});
