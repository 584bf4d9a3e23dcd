/*
 * Lets the customer edit an order's notes and hands them back trimmed. The form keeps the draft to
 * itself and passes it up when the save button is pressed; the modal then calls `onSave` and
 * closes the sheet, whose `onClosed` runs `closeModal`. Closing the sheet in another way drops the
 * draft. Two inputs share that draft, and the second is drawn only if its themed style counts as
 * shown.
 */
import { useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputKeyPressEvent, View } from 'react-native';
import { clearTimerOnTyping } from '@/core/kiosk/inactivity';
import { themed } from '@/core/theme';
import { Field } from '@/ui/form';
import { column, isShown, space, type } from '@/ui/look';
import { Sheet, type SheetHandle } from '@/ui/sheet';

type Props = { orderNotes: string; onSave: (notes: string) => void; closeModal: () => void };

/**
 * Caps both inputs, and is the length from which a further key counts as refused.
 */
const maxLength = 120;

export function OrderNotesModal({ orderNotes, onSave, closeModal }: Props) {
  const sheet = useRef<SheetHandle>(null);
  const save = (notes: string) => {
    // Trimmed only on saving, so outer spaces in the draft still count towards the limit.
    onSave(notes.trim());
    sheet.current?.close();
  };
  return (
    <Sheet ref={sheet} onClosed={closeModal}>
      <Sheet.Body bounces={false}>
        <Sheet.Title style={themed(['content_modal,title_text', 'order_notes_modal,title_text'])}>
          Order notes
        </Sheet.Title>
        <NotesForm orderNotes={orderNotes} onSave={save} />
      </Sheet.Body>
    </Sheet>
  );
}

/** It holds the text, so that a key doesn't draw the sheet again. */
function NotesForm({ orderNotes, onSave }: Omit<Props, 'closeModal'>) {
  // Starts from the saved notes; a later change of `orderNotes` doesn't reach a mounted form.
  const [notes, setNotes] = useState(orderNotes);
  const [refusedKeys, setRefusedKeys] = useState(0);
  const onKeyPress = ({ nativeEvent }: TextInputKeyPressEvent) => {
    // At 120 characters a further key normally changes no text, so `onChangeText` can't tell of it
    // and the key press has to. At 119 the key still fits and nothing is counted.
    if (notes.length >= maxLength && nativeEvent.key !== 'Backspace') setRefusedKeys(refusedKeys + 1);
  };
  // Spread into both inputs, so that text, limit and refused keys agree whichever one is used.
  const typing = { multiline: true, maxLength, value: notes, onChangeText: setNotes, onKeyPress };
  const plain = themed('order_notes_modal,notes,text_alt', styles.plain);

  return (
    <>
      <View style={themed('content_modal,form_container', styles.form)}>
        <Field
          {...typing}
          boxed
          counted
          refusedKeys={refusedKeys}
          label="Notes"
          placeholder="e.g. extra instructions for your order or info about allergen requirements"
          returnKeyType="done"
          styles={{
            box: themed('order_notes_modal,notes,container', styles.box),
            input: themed('order_notes_modal,notes,text'),
            labelBox: themed('order_notes_modal,label_container'),
            counterBox: themed('order_notes_modal,character_count_container'),
          }}
        />
        {isShown(plain) && (
          <TextInput
            onChange={clearTimerOnTyping}
            {...typing}
            aria-label="Note"
            placeholder="Add a note..."
            style={plain}
          />
        )}
      </View>
      <Sheet.Action parent="product_modal" title="Save notes" onPress={() => onSave(notes)} />
    </>
  );
}

/**
 * `plain` starts with display 'none', so the second input stays away unless the theme's style says
 * otherwise.
 */
const styles = StyleSheet.create({
  form: { ...column, marginTop: space.medium, paddingHorizontal: space.wide },
  box: { height: 140 },
  plain: { ...type.body, display: 'none', maxHeight: 140 },
});
