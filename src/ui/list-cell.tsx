import { View } from 'react-native';

/** The box of a row in a list that uses its rows again. Phones read rows by where they lie. */
export const ListCell = View;
