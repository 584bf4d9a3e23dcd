import { findById } from '@/core/model/id';
import type { OrderType, OrderTypeData, OrderTypeDataField, OrderTypeDataValue } from '@/core/model/order-type';

/** What the customer must fill in for an order of this type. */
export const fieldsOf = ({ collect_data, data }: OrderType) => (collect_data === true && data) || [];

export const isTickBox = ({ type }: Pick<OrderTypeDataField, 'type'>) =>
  type === 'checkbox' || type === 'contactless_delivery_checkbox';

/** Another store's table 24 is none here. A store that lists no options takes what its codes say. */
const isOffered = ({ type, options = [] }: OrderTypeDataField, { value }: OrderTypeDataValue) =>
  type !== 'data_source' || options.length === 0 || findById(options, String(value)) !== undefined;

/** The data of one order type, a value for each of its fields: what was entered there, or what the field starts with. */
export const typeDataOf = (orderType: OrderType, entered: OrderTypeData | null = null): OrderTypeDataValue[] =>
  fieldsOf(orderType).map((field, position) => {
    const { id, name, type, on_by_default } = field;
    const held = entered?.[orderType.id]?.[position];
    if (held?.id === id && isOffered(field, held)) return held;
    return { id, name, type, valid: true, value: isTickBox(field) ? on_by_default === true : '' };
  });

/** Nothing was entered. A tick box counts whether it is ticked or not. */
export const isEmpty = ({ value }: OrderTypeDataValue) => typeof value === 'string' && value.trim() === '';

export const isFilled = (typeData: readonly OrderTypeDataValue[]) => !typeData.some(isEmpty);

/** What the customer reads of it: "Table number", "Table 3". A box that isn't ticked says nothing. */
export const typeDataTexts = (orderType: OrderType, typeData: readonly OrderTypeDataValue[]) =>
  typeData
    .filter((each) => !isEmpty(each) && each.value !== false)
    .map(({ id, name, type, value }) => {
      const option = findById(findById(orderType.data, id)?.options, String(value));
      return { name, text: isTickBox({ type }) ? 'Yes' : (option?.name ?? String(value)) };
    });
