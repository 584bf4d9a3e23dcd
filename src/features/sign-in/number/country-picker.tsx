/*
 * Shows the country code at a phone number's field, and the sheet in which another country is
 * chosen. Neither component keeps the choice: DialCode is given its code, and CountryPicker
 * reports the pressed row through onChoose, then closes its sheet. The search text is the picker's
 * only state, and the rows are worked out from it on each render.
 */
import { useRef, useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { type Dialling, searchCountries } from '@/core/contact/phone-number';
import { themed } from '@/core/theme';
import { Fields, inset, plainThemes } from '@/features/sign-in/blocks';
import { Empty, Field, List } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { colours, column, space, touchSize, type } from '@/ui/look';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/**
 * Takes in all of Dialling, so a caller can spread the chosen country into it; only dialCode is
 * read.
 */
type DialCodeProps = Dialling & { onPress: () => void; textTheme: string };

/** Stands at the left end of a number's field, and opens the picker. */
export const DialCode = ({ dialCode, onPress, textTheme }: DialCodeProps) => (
  <Touchable
    label={`Country code, ${dialCode}`}
    onPress={onPress}
    style={themed('form_input,country_code,container', styles.dialCode)}
  >
    <Text style={themed(textTheme, type.strong)}>{dialCode}</Text>
    <Icon name="angle-down" color={colours.inkSoft} />
  </Touchable>
);

/** The fonts of many computers have none; a browser shows the country's letters. */
const hasFlags = Platform.OS !== 'web';

/**
 * onChoose runs before the sheet is told to close; onClosed is handed to the sheet itself.
 */
type Props = { onChoose: (country: Dialling) => void; onClosed: () => void };

export function CountryPicker({ onChoose, onClosed }: Props) {
  const sheet = useRef<SheetHandle>(null);
  // Starts empty whenever the picker is mounted.
  const [search, setSearch] = useState('');
  const choose = (country: Dialling) => {
    onChoose(country);
    sheet.current?.close();
  };
  // The list scrolls through Sheet.Body, which makes it the sheet's own scrolling part. Rows are
  // keyed by country and not by dial code, because countries can share one: the United States and
  // Canada both have +1.
  return (
    <Sheet ref={sheet} tall maxHeight={0.8} label="Country code" themes={plainThemes} onClosed={onClosed}>
      <Fields>
        <Field label="Search your country" kind="search" value={search} onChangeText={setSearch} />
      </Fields>
      <List
        items={searchCountries(search)}
        keyExtractor={({ countryCode }) => countryCode}
        initialNumToRender={16}
        renderScrollComponent={(props) => <Sheet.Body {...props} />}
        empty={<Empty text="Sorry we cant find your country :(" />}
        renderItem={({ item }) => (
          <Touchable label={`${item.name}, ${item.dialCode}`} onPress={() => choose(item)} style={styles.row}>
            <Text style={hasFlags ? styles.flag : styles.letters}>{hasFlags ? item.flag : item.countryCode}</Text>
            <Text style={styles.code}>{item.dialCode}</Text>
            <Text style={styles.name}>{item.name}</Text>
          </Touchable>
        )}
      />
    </Sheet>
  );
}

/**
 * The fixed widths, 32 for flag or letters and 52 for the code, make the names start at the same
 * place in each row. In dialCode, alignSelf 'stretch' lets the dividing line run the full height
 * of the field.
 */
const styles = StyleSheet.create({
  dialCode: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    gap: space.tiny,
    paddingLeft: space.large,
    paddingRight: space.medium,
    borderRightWidth: 1,
    borderRightColor: colours.line,
  },
  row: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    minHeight: touchSize + space.tiny,
    paddingHorizontal: inset,
  },
  flag: { width: 32, fontSize: 22 },
  letters: { ...type.detail, width: 32 },
  code: { ...type.strong, width: 52 },
  name: { ...type.body, flex: 1 },
});
