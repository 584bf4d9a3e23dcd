/*
 * Supplies the smaller pieces of the profile page: the portrait, the cancel and save pair, the
 * link that starts a deletion and the dialog that confirms it. None of them keeps state. The page
 * passes in how far it has got and receives each press through a callback, so the order of steps,
 * such as asking before deleting, is kept there and not here.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { Customer } from '@/core/model/customer';
import { configured, themed } from '@/core/theme';
import { coinName } from '@/ui/coin';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { Photo } from '@/ui/photo';
import { MessageModal } from '@/ui/sheet';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/**
 * Spreading the string splits it by code points, so a first character made of two UTF-16 units,
 * such as an emoji, isn't cut in half as `name[0]` would cut it. "Ada" gives "A"; a missing or
 * empty name adds nothing.
 */
const initial = (name: string | undefined) => [...(name ?? '')][0] ?? '';

/** The customer's photo, or their initials. */
export const Portrait = ({ user: { photo, first_name, last_name } }: { user: Customer }) =>
  photo ? (
    <Photo uri={photo} icon="user" style={styles.portrait} />
  ) : (
    <View aria-hidden style={themed('personal_details,default_image,container', styles.portrait)}>
      <Text style={themed('personal_details,default_image,text', type.display)}>
        {initial(first_name) + initial(last_name)}
      </Text>
    </View>
  );

/**
 * `ready` and `saving` are apart because they look different: the first sets the colour of the
 * save button, the second swaps its text for a spinner. Pressing needs `ready` without `saving`.
 */
type ButtonsProps = { ready: boolean; saving: boolean; onSave: () => void; onCancel: () => void };

/** The pair that a theme may bring out in place of the one wide button. */
export function CancelAndSave({ ready, saving, onSave, onCancel }: ButtonsProps) {
  // Used for border and fill alike, and put after the themed style in the list below, so it wins
  // over any colours the theme gives this button.
  const colour = ready ? '#000000' : '#DCD2C2';
  // Only SAVE can be disabled; CANCEL takes presses even during a save. SAVE also passes its name
  // as `label`, which stays the same while the spinner stands in for the text.
  return (
    <View style={themed('personal_details,button_alt', styles.pair)}>
      <Touchable onPress={onCancel} style={themed('personal_details,cancel_button,container', styles.button)}>
        <Text style={themed('personal_details,cancel_button,text', type.label)}>CANCEL</Text>
      </Touchable>
      <Touchable
        label="SAVE"
        disabled={!ready || saving}
        onPress={onSave}
        style={[
          themed('personal_details,save_button,container', styles.button),
          { borderColor: colour, backgroundColor: colour },
        ]}
      >
        {saving ? (
          <Spinner size={22} color={configured('button_primary_loader_color', '#ffffff')} />
        ) : (
          <Text style={themed('personal_details,save_button,text', styles.saveText)}>SAVE</Text>
        )}
      </Touchable>
    </View>
  );
}

/**
 * The link is marked busy during a deletion but isn't disabled, so the caller has to ignore
 * further presses. The profile page does so by acting only while its step is 'editing'.
 */
export const DeleteLink = ({ deleting, onPress }: { deleting: boolean; onPress: () => void }) => (
  <Touchable
    label="Delete your account"
    state={{ busy: deleting }}
    onPress={onPress}
    style={themed('personal_details,delete_button,container', styles.link)}
  >
    {deleting ? (
      <Spinner size={22} color="#210F0E" />
    ) : (
      <Text style={themed('personal_details,delete_button,text', styles.linkText)}>Delete your account</Text>
    )}
  </Touchable>
);

/**
 * Deletes nothing itself: `onDelete` runs on confirmation and `onClose` on closing. The caller
 * mounts the dialog only while it is asking, so moving on to another step takes it away.
 */
export function DeleteConfirmation({ onDelete, onClose }: { onDelete: () => void; onClose: () => void }) {
  return (
    <MessageModal
      title="Are you sure?"
      body={`Continuing will permanently delete all information associated with your account including your ${coinName()} and order history`}
      primaryButtonText="Delete"
      showCancelButton
      cancelButtonText="CANCEL"
      onConfirmAction={onDelete}
      onClose={onClose}
    />
  );
}

/**
 * `satisfies` checks the object against ViewStyle but keeps its literal types, so it can be spread
 * into the styles below without widening them.
 */
const middle = { alignItems: 'center', justifyContent: 'center' } satisfies ViewStyle;

/**
 * `pair` has `display: 'none'`, so the two buttons take up no room until the theme's `button_alt`
 * style sets another display. The link's `minHeight` keeps it large enough to touch, although its
 * text is small.
 */
const styles = StyleSheet.create({
  portrait: {
    ...middle,
    alignSelf: 'center',
    width: 92,
    height: 92,
    marginBottom: space.large,
    borderRadius: radius.round,
    backgroundColor: colours.tint,
  },
  pair: { display: 'none', flexDirection: 'row', gap: space.medium, marginHorizontal: 20 },
  button: { ...middle, flex: 1, minHeight: 50, borderWidth: 1, borderColor: colours.ink, borderRadius: radius.round },
  saveText: { ...type.label, color: colours.paper },
  link: { ...middle, alignSelf: 'center', minHeight: touchSize, marginTop: space.large, paddingHorizontal: 20 },
  linkText: { ...type.label, textDecorationLine: 'underline' },
});
