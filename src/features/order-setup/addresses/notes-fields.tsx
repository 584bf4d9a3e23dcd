/*
 * Draws the fields for unit, delivery notes and nickname over values that the host holds. Each
 * edit gives the host a whole new set of values.
 */
import { useRef } from 'react';
import type { AddressNotes } from '@/core/setup/addresses';
import { themed } from '@/core/theme';
import { Field, type FieldHandle } from '@/ui/form';

type Props = {
  values: AddressNotes;
  onChange: (values: AddressNotes) => void;
  /** Notes and a nickname need an account to be kept in. */
  unitOnly?: boolean;
};

/**
 * Shared by the sheet that adds an address and the page that updates one.
 */
export const notSaved = 'Your address couldn’t be saved. Check your connection and try again.';

/**
 * A function, so that the theme is read at each call and not once at import.
 */
export const addressFieldStyles = () => ({ input: themed('address_modal,input,text') });

/** What the customer adds to a street address. */
export function NotesFields({ values, onChange, unitOnly = false }: Props) {
  // Lets the keyboard lead from the unit to the notes, and from there to the nickname.
  const notes = useRef<FieldHandle>(null);
  const name = useRef<FieldHandle>(null);
  const of = (member: keyof AddressNotes) => ({
    value: values[member],
    // The other members are copied along, so editing the unit leaves the notes and nickname as
    // they were.
    onChangeText: (text: string) => onChange({ ...values, [member]: text }),
    keepLabel: true,
    styles: addressFieldStyles(),
  });
  return (
    <>
      <Field label="Apt number, suite, company" next={unitOnly ? undefined : notes} {...of('unit')} />
      {!unitOnly && (
        <>
          <Field ref={notes} label="Delivery notes" next={name} {...of('notes')} />
          <Field ref={name} label="Address nickname (eg. Home, Work)" {...of('name')} />
        </>
      )}
    </>
  );
}
