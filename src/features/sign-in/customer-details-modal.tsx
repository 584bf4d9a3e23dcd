/*
 * Lets somebody confirm or complete their contact details in a sheet. The class settles at
 * construction who is asking, which details are asked for and what the fields open with;
 * DetailsForm holds the typed texts and hands them up when its button is pressed. A guest's
 * details go straight on, while a customer's go through saveDetails first, and a refusal comes
 * back to the form through the class's state. Saving and the back arrow both close the sheet first
 * and call the owner from that close.
 */
import React, { useState } from 'react';
import { Keyboard } from 'react-native';
import { Lifetime } from '@/core/lifetime/lifetime';
import { type ContactDetails, isRelayAddress, notCollected } from '@/core/model/contact';
import type { Refusal } from '@/core/session/customer';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import type { FieldHandle, FieldProps } from '@/ui/form';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Fields, Foot, FormButton, Line, numberTaken, PlainHeader, Problem, plainThemes, refusalText } from './blocks';
import { askedOf, type Detail, eachDetail, openingDetails, saveDetails } from './details';
import { CheckedField, useEmail, useFormScroll, useMobile, useName } from './fields';

type Props = {
  /** What the order has; the customer's record fills the gaps. */
  customerDetails?: ContactDetails;
  /** Only what the order type collects is asked for. */
  fromCheckout: boolean;
  /**
   * Changes just the title of a guest's button.
   */
  freeOrder?: boolean;
  /**
   * Gets every detail; one that wasn't asked for holds notCollected.
   */
  onSave: (details: ContactDetails) => void;
  /** A guest's arrow. */
  onBack: () => void;
  closeModal: () => void;
};

/**
 * The whole state is spread into DetailsForm, so its names are also that form's props.
 */
type State = { updatingUser: boolean; refusal: Refusal | null };

/** Asks for names, e-mail address and mobile number. A customer's are saved; a guest's are only handed on. */
export class CustomerDetailsModal extends React.Component<Props, State> {
  state: State = { updatingUser: false, refusal: null };
  private life = new Lifetime();
  private sheet = React.createRef<SheetHandle>();
  /**
   * This and the next two fields are read once, so a change of the store while the sheet is open
   * neither swaps the form's kind nor resets its fields.
   */
  private isGuest = !store.getState().user;
  private opening = openingDetails(store.getState().user, this.props.customerDetails);
  /**
   * To askedOf, undefined means all details and an empty list means none. At checkout, collecting
   * first_name and phone asks for firstName and mobile; an order type without a list asks for
   * nothing.
   */
  private asked = askedOf(
    this.props.fromCheckout
      ? (store.getState().customerOrderOptions.orderType?.collect_customer_data ?? [])
      : undefined,
  );

  componentWillUnmount() {
    // The wait before closing in onSave is set on this lifetime.
    this.life.end();
  }

  private onSave = async (entered: ContactDetails) => {
    // The owner hears of the details from the close, not before it.
    const finish = () => this.sheet.current?.close(() => this.props.onSave(entered));
    if (this.isGuest) return finish();
    Keyboard.dismiss();
    // Clears the last refusal, so that an old message doesn't stand beside a new attempt.
    this.setState({ updatingUser: true, refusal: null });
    const reply = await saveDetails(store.getState().user, entered, this.asked);
    // A string is a refusal, and the form is released with its texts kept. After a success
    // updatingUser stays true, so the button goes on loading for the second until the sheet
    // closes.
    if (typeof reply === 'string') this.setState({ updatingUser: false, refusal: reply });
    else this.life.after(1000, finish);
  };

  private onBack = () => this.sheet.current?.close(this.props.onBack);

  render() {
    const { freeOrder, closeModal } = this.props;
    const guestsTitle = freeOrder ? 'Place Order' : 'Continue to Payment';
    return (
      <Sheet ref={this.sheet} busy={this.state.updatingUser} themes={plainThemes} onClosed={closeModal}>
        <PlainHeader title="Your Details" onBack={this.isGuest ? this.onBack : undefined} />
        <DetailsForm
          {...this.state}
          opening={this.opening}
          asked={this.asked}
          isGuest={this.isGuest}
          title={this.isGuest ? guestsTitle : 'Save details'}
          onSave={this.onSave}
        />
      </Sheet>
    );
  }
}

/**
 * The Record type demands an entry for each detail. The order on screen comes from the asked list,
 * not from here.
 */
const fields: Record<Detail, FieldProps> = {
  firstName: { label: 'First Name', placeholder: 'Your first name', kind: 'givenName' },
  lastName: { label: 'Last Name', placeholder: 'Your last name', kind: 'familyName' },
  email: { label: 'Email Address', placeholder: 'Your email address', kind: 'email' },
  mobile: { label: 'Mobile Number', placeholder: 'Your mobile number', kind: 'phone' },
};

type FormProps = State & {
  opening: ContactDetails;
  asked: Detail[];
  isGuest: boolean;
  title: string;
  onSave: (entered: ContactDetails) => void;
};

function DetailsForm({ opening, asked, isGuest, title, updatingUser, refusal, onSave }: FormProps) {
  // All four hooks run even for details that aren't asked for, since React needs the same hooks in
  // the same order on each render.
  const texts = {
    firstName: useName(opening.firstName ?? ''),
    lastName: useName(opening.lastName ?? ''),
    email: useEmail(opening.email ?? ''),
    mobile: useMobile(opening.mobile ?? ''),
  };
  const { body, toTop, toEnd } = useFormScroll();
  // The refs are made once and kept, one for each asked detail, hidden ones included. That is why
  // inputOf looks up the index in asked and not in shown.
  const [inputs] = useState(() => asked.map(() => React.createRef<FieldHandle>()));

  // An absent address or a relay address hides the field. The address still goes into entered,
  // because it was asked for.
  const hidesEmail = opening.email === undefined || isRelayAddress(texts.email.value);
  const shown = asked.filter((detail) => detail !== 'email' || !hidesEmail);
  const isLocked = (detail: Detail) => detail === 'email' && !isGuest;
  // Focus moves along this list, so it skips a customer's locked address: with all four shown,
  // lastName leads to mobile, and mobile to nothing.
  const typedIn = shown.filter((detail) => !isLocked(detail));
  const inputOf = (detail: Detail | undefined) => detail && inputs[asked.indexOf(detail)];

  // A detail that the record doesn't have stays absent until something is typed.
  const entered = eachDetail((detail) => {
    if (!asked.includes(detail)) return notCollected;
    const text = detail === 'mobile' ? texts.mobile.stored : texts[detail].value;
    // Blanks alone count as empty: they give '' where the detail had a value, and undefined where
    // it had none.
    return text.trim() || (opening[detail] === undefined ? undefined : '');
  });
  // An empty string blocks the button, while undefined doesn't as long as the field's check
  // passes. With no field shown, every() is true and the button is ready at once.
  const isReady = shown.every((detail) => texts[detail].passes && entered[detail] !== '');

  const isNumberTaken = refusal === 'INVALID_CUSTOMER_ACTION';
  // Spread last into CheckedField, so these win over the general props and over what the field's
  // own check reports. A taken number is shown here when the mobile field is on screen, and
  // otherwise in the Problem below.
  const own = (detail: Detail): Partial<FieldProps> => {
    if (detail === 'mobile' && isNumberTaken)
      return { error: numberTaken, invalid: true, styles: { error: themed('signup_modal,error_text') } };
    if (detail !== 'email') return {};
    const label = 'form_input,label_container_top_half';
    // A guest may type an address; a customer's is locked, and its label gets the _disabled path
    // as well.
    return { editable: isGuest, styles: { labelBox: themed(isGuest ? label : [label, `${label}_disabled`]) } };
  };

  return (
    <>
      <Sheet.Body ref={body}>
        <Line>Before continuing, please confirm that your contact information is correct.</Line>
        <Fields themes={['content_modal,form_container']}>
          {shown.map((detail) => (
            <CheckedField
              key={detail}
              ref={inputOf(detail)}
              text={texts[detail]}
              autoFocus={detail === typedIn.find((each) => opening[each] === '')}
              next={inputOf(typedIn[typedIn.indexOf(detail) + 1])}
              onFocus={detail === 'firstName' || detail === 'lastName' ? toTop : toEnd}
              {...fields[detail]}
              {...own(detail)}
            />
          ))}
        </Fields>
      </Sheet.Body>
      {refusal && !(isNumberTaken && shown.includes('mobile')) && <Problem text={refusalText(refusal)} />}
      <FormButton
        parent="checkout"
        theme="signup_modal,signin_button_container"
        title={title}
        disabled={!isReady}
        loading={updatingUser}
        onPress={() => onSave(entered)}
      />
      <Foot />
    </>
  );
}
