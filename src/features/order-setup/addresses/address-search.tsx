/*
 * Searches for addresses as the customer types and hands the details of a chosen one to the host.
 * The text belongs to the host, while suggestions, progress and trouble come from a `PlaceSearch`
 * whose changes are merged into this component's state. Typing goes to the host first and then to
 * the search; choosing loads the details and passes them on for checking. The host answers through
 * `objection`, which is shown ahead of any trouble the search itself has.
 */
import React from 'react';
import { StyleSheet, View } from 'react-native';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { DeliveryDetails } from '@/core/model/address';
import { beforeSearch, PlaceSearch, type SearchArea, type SearchState } from '@/core/setup/place-search';
import { configured, themed } from '@/core/theme';
import type { Suggestion } from '@/platform/places';
import { Button } from '@/ui/button';
import { ErrorText, Field } from '@/ui/form';
import { colours, space, type } from '@/ui/look';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/**
 * Also the label of the street field in the host sheet and on the page that edits an address, so
 * the wording stays the same between them.
 */
export const streetLabel = 'Street number and name';

/**
 * The messages for a refused address. The picker of saved addresses shows `noMatch` too, under the
 * row that was refused.
 */
export const hints = {
  addressHasNoNumber: 'Delivery address requires a street number',
  noMatch: 'Your address is outside of our delivery areas',
};

/**
 * Taken from the keys of `hints`, so an objection can't exist without its message.
 */
export type Objection = keyof typeof hints;

/**
 * Looked up by the `trouble` in the search state, so the keys have to match its values.
 */
const troubles = {
  searchFailed: 'We couldn’t search. Check your connection.',
  nothingFound: 'No address found. Check the spelling.',
  placeFailed: 'That didn’t load. Please choose it again.',
};

type Props = {
  area: SearchArea;
  /**
   * Held by the host, so the text outlasts this component when the host swaps it for a plain
   * field.
   */
  value: string;
  /** What the host has against the address that was chosen last. */
  objection: Objection | null;
  onValueUpdate: (text: string) => void;
  onAddressValidationCheck: (details: DeliveryDetails) => void;
};

/** A field that suggests addresses while the customer types. */
export class AddressValidator extends React.Component<Props, SearchState> {
  state = beforeSearch;
  /**
   * Must stand above `search`: fields are initialised in order, and the next one is given this
   * value.
   */
  private life = new Lifetime();
  /**
   * The search reports only what changed. Merging into the newest state keeps the other members
   * when several changes come close together.
   */
  private search = new PlaceSearch(this.life, (change) => this.setState((state) => ({ ...state, ...change })));

  componentWillUnmount() {
    this.life.end();
  }

  /**
   * The host hears of the text first, which lets it drop its objection to the address chosen
   * before.
   */
  private type = (text: string) => {
    this.props.onValueUpdate(text);
    // The area is read at each change of text, so a device position that arrives late counts from
    // the next letter on.
    this.search.type(text, this.props.area);
  };

  private choose = async (suggestion: Suggestion) => {
    const details = await this.search.choose(suggestion);
    // Without details the host isn't called, and its earlier answer stands.
    if (details) this.props.onAddressValidationCheck(details);
  };

  render() {
    const { value, objection } = this.props;
    const { suggestions, searching, chosen, trouble } = this.state;
    // One message at a time: with `noMatch` and `searchFailed` both set, the customer reads about
    // the delivery area, and "Try again" is hidden as well.
    const hint = objection ? hints[objection] : trouble && troubles[trouble];
    return (
      <View>
        <Text aria-hidden style={[styles.caption, !value && styles.unseen]}>
          {streetLabel}
        </Text>
        <Field
          boxed
          autoFocus
          kind="street"
          label="Address"
          placeholder={streetLabel}
          placeholderTextColor={configured('input_placeholder_color', '#C7CBD5')}
          dataDetectorTypes="address"
          value={value}
          onChangeText={this.type}
          invalid={objection !== null}
          after={
            searching && (
              <Spinner size={20} color={configured('input_validating_icon_color', '#777777')} style={styles.spinner} />
            )
          }
        />
        {(suggestions.length > 0 || hint) && (
          <Predictions suggestions={suggestions} hint={hint} chosen={chosen} onChoose={this.choose} />
        )}
        {trouble === 'searchFailed' && !objection && (
          <Button
            type="link"
            title="Try again"
            onPress={() => this.search.type(value, this.props.area)}
            style={styles.retry}
          />
        )}
      </View>
    );
  }
}

const details = 'order_type_modal,delivery_details';
/**
 * An upper limit: of eight suggestions the first five are drawn, in the order the search gave
 * them.
 */
const mostSuggestions = 5;

type PredictionsProps = {
  suggestions: Suggestion[];
  /**
   * Null leaves the line above the suggestions empty, but its height is kept, so they don't jump
   * when a message comes or goes.
   */
  hint: string | null;
  /** The one that is being loaded. */
  chosen: string | null;
  onChoose: (suggestion: Suggestion) => void;
};

const Predictions = ({ suggestions, hint, chosen, onChoose }: PredictionsProps) => (
  <View style={themed(`${details},predictions,container`)}>
    <View style={styles.hint}>
      <ErrorText style={themed(`${details},hint_text_error`, styles.hintText)}>{hint}</ErrorText>
    </View>
    {suggestions.slice(0, mostSuggestions).map((suggestion, position) => (
      <Touchable
        key={suggestion.place_id}
        onPress={() => onChoose(suggestion)}
        style={[position > 0 && styles.divided, themed(`${details},address,container`, styles.row)]}
      >
        <Text style={themed(`${details},address,title_text`, type.strong)}>
          {suggestion.structured_formatting?.main_text}
        </Text>
        <Text style={themed(`${details},address,body_text`, type.detail)}>
          {suggestion.structured_formatting?.secondary_text}
        </Text>
        {suggestion.place_id === chosen && <Spinner size={20} color={colours.inkSoft} style={styles.loading} />}
      </Touchable>
    ))}
  </View>
);

/**
 * The unseen caption is only made transparent. It still takes up its height, so the field doesn't
 * move when the first letter is typed.
 */
const styles = StyleSheet.create({
  caption: { ...type.caption, marginLeft: space.tiny },
  unseen: { opacity: 0 },
  spinner: { marginRight: space.large },
  hint: { minHeight: type.detail.lineHeight },
  hintText: { marginTop: 0, marginLeft: space.tiny },
  row: { gap: space.hair, paddingVertical: space.small + space.hair, paddingHorizontal: space.tiny },
  loading: { position: 'absolute', right: space.tiny, top: '50%', marginTop: -space.tiny },
  retry: { marginTop: space.large },
  divided: { borderTopWidth: 1, borderTopColor: colours.line },
});
