import type { OrderType, OrderTypeDataField, OrderTypeDataValue } from '@/core/model/order-type';

/** What the customer must fill in for an order of this type. */
export const fieldsOf = ({ collect_data, data }: OrderType) => (collect_data === true && data) || [];

export const isTickBox = ({ type }: Pick<OrderTypeDataField, 'type'>) =>
  type === 'checkbox' || type === 'contactless_delivery_checkbox';

/** A value for each field: what was entered for it, or what it starts with. */
export const valuesFor = (orderType: OrderType, entered: readonly OrderTypeDataValue[] = []): OrderTypeDataValue[] =>
  fieldsOf(orderType).map(({ id, name, type, on_by_default }, position) =>
    entered[position]?.id === id
      ? entered[position]
      : { id, name, type, valid: true, value: isTickBox({ type }) ? on_by_default === true : '' },
  );

/** A tick box counts whether it is ticked or not. */
export const isFilled = (values: readonly OrderTypeDataValue[]) =>
  values.every(({ value }) => typeof value === 'boolean' || value.trim() !== '');
