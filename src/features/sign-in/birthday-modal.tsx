/*
 * Asks for a date of birth in a sheet and saves it to the customer. The modal owns the request and
 * the ways out, while the form below it owns the typed date and reports it only when Save is
 * pressed. `onClosed` records the prompt as shown before leaving the scene, whereas
 * `onDraggedShut` leaves without recording anything.
 */
import React, { useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { formatDate } from '@/core/contact/birth-date';
import type { SceneProps } from '@/core/navigation/scenes';
import { authUserId, changeCustomer } from '@/core/session/customer';
import { setWalkthrough } from '@/core/state/actions';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Fields, Line, PlainHeader, Problem, plainThemes, savingFailed } from './blocks';
import { BirthDateField, useBirthDate } from './fields';

/**
 * The two flags are never true together: starting a save clears the failure, and a failure ends
 * the saving.
 */
type State = { updatingUser: boolean; hasFailed: boolean };

/** Asks a customer once for their date of birth. Dragged away, it comes again another time. */
export class BirthdayModal extends React.Component<SceneProps<'birthday'>, State> {
  state: State = { updatingUser: false, hasFailed: false };
  private sheet = React.createRef<SheetHandle>();

  private onSave = async (digits: string) => {
    Keyboard.dismiss();
    this.setState({ updatingUser: true, hasFailed: false });
    const reply = await changeCustomer({ firebase_id: authUserId() ?? '', dob: formatDate(digits) });
    // A string as reply means failure. The form stays mounted, so the typed date survives for
    // another try. On success `updatingUser` stays true, which keeps the button in its loading
    // state while the sheet closes.
    if (typeof reply === 'string') this.setState({ updatingUser: false, hasFailed: true });
    else this.sheet.current?.close();
  };

  private closeForGood = () => {
    store.dispatch(setWalkthrough('shownBirthdayModal'));
    this.props.close();
  };

  render() {
    return (
      <Sheet
        ref={this.sheet}
        themes={plainThemes}
        onClosed={this.closeForGood}
        onDraggedShut={() => this.props.close()}
      >
        <PlainHeader title="Want a birthday treat?" titleThemes={['birthday_modal,title_text']} />
        <DateForm {...this.state} onSave={this.onSave} />
      </Sheet>
    );
  }
}

/**
 * Holding the date here means that typing redraws the form and not the sheet around it.
 */
function DateForm({ updatingUser, hasFailed, onSave }: State & { onSave: (digits: string) => void }) {
  const date = useBirthDate();
  // Save needs a change as well as a date that passes, so an untouched field keeps the button
  // disabled whatever it holds.
  const [hasTyped, setTyped] = useState(false);
  return (
    <>
      <Sheet.Body>
        <Line themes={['content_modal,description_text', 'birthday_modal,description_text']}>
          Just enter your birthday below!
        </Line>
        <Fields themes={['content_modal,form_container']}>
          <BirthDateField
            date={date}
            onChange={() => setTyped(true)}
            styles={{
              box: themed(
                ['form_input,container', 'form_input,container_multiline', 'birthday_modal,notes,container'],
                styles.box,
              ),
              input: themed(['form_input,input_text_multiline', 'birthday_modal,notes,text']),
            }}
          />
        </Fields>
      </Sheet.Body>
      {hasFailed && <Problem text={savingFailed} />}
      <Sheet.Action
        parent="product_modal"
        title="Save"
        disabled={!hasTyped || !date.passes}
        loading={updatingUser}
        onPress={() => onSave(date.value)}
      />
    </>
  );
}

const styles = StyleSheet.create({ box: { height: 140 } });
