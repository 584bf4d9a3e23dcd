import { useContext, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { findById } from '@/core/model/id';
import type { OrderType, OrderTypeDataField, OrderTypeDataValue } from '@/core/model/order-type';
import { navigation } from '@/core/navigation';
import { fieldsOf, isTickBox } from '@/core/setup/order-type-data';
import { themed } from '@/core/theme';
import { ChangeLink } from '@/features/order-setup/change-link';
import { ChoiceRow, ErrorText, Field, type FieldHandle } from '@/ui/form';
import { space } from '@/ui/look';
import { BringUp } from './fields-body';

type Props = {
  /** The site's own record, which has its options. */
  orderType: OrderType;
  typeData: OrderTypeDataValue[];
  onChange: (typeData: OrderTypeDataValue[]) => void;
  /** On a table's landing a choice has the plain look of forms, and is drawn even where it has no options. */
  onLanding?: boolean;
};

type InputProps = { field: OrderTypeDataField; value: string | boolean; onChange: (value: string | boolean) => void };

/** What an order type asks for: a table, a tick, a few words. */
export function TypeDataFields({ orderType, typeData, onChange, onLanding = false }: Props) {
  const fields = fieldsOf(orderType);
  const inputOf = (field: OrderTypeDataField, position: number) => {
    const input: InputProps = {
      field,
      value: typeData[position].value,
      onChange: (value) => onChange(typeData.map((each, at) => (at === position ? { ...each, value } : each))),
    };
    if (isTickBox(field)) {
      const leadsRow = fields[position + 1]?.type === 'checkbox';
      return <TickBox key={position} {...input} leadsRow={leadsRow} />;
    }
    if (field.type === 'text' || field.type === 'number') return <TypedInput key={position} {...input} />;
    if (field.type !== 'data_source') return null;
    if (field.options?.length || onLanding) return <Choice key={position} {...input} isPlain={onLanding} />;
    return <Unavailable key={position} orderType={orderType} />;
  };
  return <View>{fields.map(inputOf)}</View>;
}

export const Unavailable = ({ orderType }: { orderType: OrderType }) => (
  <ErrorText style={styles.unavailable}>{`${orderType.name} is unavailable at this store`}</ErrorText>
);

const placeholderOf = ({ name }: OrderTypeDataField) => `Your ${name.toLowerCase()}`;

function Choice({ field, value, onChange, isPlain }: InputProps & { isPlain: boolean }) {
  const pick = async () => {
    const chosen = await navigation.ask('dataSourcePicker', { input: field, value: String(value) });
    if (chosen !== undefined) onChange(chosen);
  };
  return (
    <Field
      boxed
      label={field.name}
      placeholder={placeholderOf(field)}
      value={findById(field.options, String(value))?.name}
      onPress={pick}
      after={<ChangeLink />}
      styles={isPlain ? undefined : { box: themed('order_type_modal,table_number,form_input') }}
    />
  );
}

const noContact = 'Select this option for no direct contact between you and our staff or delivery driver';

/** One that another follows stands closer to it than to other inputs. */
const TickBox = ({ field, value, onChange, leadsRow }: InputProps & { leadsRow: boolean }) => (
  <ChoiceRow
    kind="checkbox"
    markFirst
    title={field.name}
    detail={field.type === 'contactless_delivery_checkbox' ? noContact : null}
    chosen={Boolean(value)}
    onPress={() => onChange(!value)}
    style={[themed('form_input,checkbox,container', styles.tickBox), leadsRow && styles.leadsRow]}
    styles={{ title: themed('form_input,checkbox,text'), mark: themed('form_input,checkbox,box') }}
  />
);

function TypedInput({ field, value, onChange }: InputProps) {
  const input = useRef<FieldHandle>(null);
  const bringUp = useContext(BringUp);
  return (
    <Field
      ref={input}
      boxed
      kind={field.type === 'number' ? 'number' : 'name'}
      label={field.name}
      placeholder={placeholderOf(field)}
      value={String(value)}
      onChangeText={onChange}
      onFocus={() => bringUp(input.current)}
      onBlur={() => onChange(String(value).trim())}
    />
  );
}

const styles = StyleSheet.create({
  unavailable: { marginVertical: space.small },
  tickBox: { minHeight: 44, paddingVertical: space.small, marginBottom: space.medium },
  leadsRow: { marginBottom: 0 },
});
