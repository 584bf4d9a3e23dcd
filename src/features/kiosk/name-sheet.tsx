import { useRef, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { themed } from '@/core/theme';
import { Field } from '@/ui/form';
import { column, space } from '@/ui/look';
import { Sheet, type SheetHandle } from '@/ui/sheet';

type Props = {
  title: string;
  text: string;
  placeholder: string;
  button: string;
  /** The sheet is busy until it has answered, and then closes. */
  onSave: (name: string) => Promise<void> | void;
  onClosed: () => void;
};

/** Asks for a name: a kiosk's, or its customer's. */
export function NameSheet({ title, text, placeholder, button, onSave, onClosed }: Props) {
  const sheet = useRef<SheetHandle>(null);
  const [name, setName] = useState('');
  const [isSaving, setSaving] = useState(false);
  const save = async () => {
    if (isSaving || !name.trim()) return;
    Keyboard.dismiss();
    setSaving(true);
    await onSave(name.trim());
    sheet.current?.close();
  };
  return (
    <Sheet ref={sheet} cancelable={false} draggable handleCloses busy={isSaving} onClosed={onClosed}>
      <Sheet.Body keyboardShouldPersistTaps="handled" contentContainerStyle={column}>
        <Sheet.Title>{title}</Sheet.Title>
        <Sheet.Message>{text}</Sheet.Message>
        <Field
          boxed
          autoFocus
          label="Name"
          kind="name"
          placeholder={placeholder}
          maxLength={120}
          value={name}
          onChangeText={setName}
          onSubmitEditing={save}
          style={styles.field}
          styles={{ input: themed('order_notes_modal,notes,text_alt') }}
        />
      </Sheet.Body>
      <Sheet.Action parent="product_modal" title={button} disabled={!name.trim()} loading={isSaving} onPress={save} />
    </Sheet>
  );
}

const styles = StyleSheet.create({ field: { marginHorizontal: space.wide } });
