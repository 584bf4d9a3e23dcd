/*
 * Lets the customer edit their details and password or delete the account. `Profile` reads the
 * stored customer, hands it to `useDetails` for the field values, and moves through one `step`
 * that decides what is busy, shown or blocked. Saving first checks the passwords, then starts the
 * password change and the profile save side by side; only the profile save decides whether the
 * page closes. `usePasswordChange` keeps the typed passwords, their problems and a guard against
 * sending twice.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { changePassword, noPasswords, passwordProblems, passwordResetInvalid } from '@/core/account/password';
import { saveProfile } from '@/core/account/profile';
import { customerId } from '@/core/model/customer';
import { sameId } from '@/core/model/id';
import type { SceneProps } from '@/core/navigation/scenes';
import type { Refusal } from '@/core/session/customer';
import { deleteAccount } from '@/core/session/log-out';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { useLastCustomer } from '@/features/account/last-customer';
import { Problem, refusalText } from '@/features/sign-in/blocks';
import { dialogs } from '@/platform/dialogs';
import { useBack } from '@/ui/back';
import { FormScreen } from '@/ui/form';
import { useLifetime } from '@/ui/lifetime';
import { type HeaderThemes, PageHeader, useScroll } from '@/ui/page';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { StatusBarLook } from '@/ui/status-bar';
import { CancelAndSave, DeleteConfirmation, DeleteLink, Portrait } from './blocks';
import { DetailFields, PasswordFields, useDetails } from './fields';

/**
 * Only `user` is taken from the app state, so this is the one part of it that the page is given.
 */
const connector = connect(({ user }: AppState) => ({ user }));

type Props = ConnectedProps<typeof connector> & SceneProps<'customerDetails'>;

/** Milliseconds for which the screen stays after saving. */
const afterSaving = 1000;

/** The customer changes their details and their password, or deletes their account. */
function Profile({ user: stored, close }: Props) {
  const life = useLifetime();
  // One value instead of several flags, so the page can't be saving and deleting at once. Saving
  // runs from 'editing' to 'saving'; deleting runs from 'editing' through 'confirming' to
  // 'deleting'. A failure in either returns to 'editing'.
  const [step, setStep] = useState<'editing' | 'saving' | 'confirming' | 'deleting'>('editing');
  const [refusal, setRefusal] = useState<Refusal | null>(null);
  // `stored` is what the app state holds now, `user` is what the page draws. The flag tells the
  // hook that a deletion is under way.
  const user = useLastCustomer(stored, step === 'deleting');
  const details = useDetails(user);
  const password = usePasswordChange();
  // Whoever left now wouldn't learn whether the account is gone.
  useBack(() => false, step === 'deleting');
  const scroll = useScroll();

  // The fields hold the details of whoever opened it, and would be saved as the next customer's.
  const [owner] = useState(customerId(stored));
  // `owner` is set at the first drawing and doesn't change afterwards. Being signed out, when
  // `stored` is false, doesn't count as another customer: a page opened by customer 5 stays open
  // then, but closes once customer 8 is stored.
  const isAnothers = stored !== false && !sameId(stored.id, owner);
  // Closing waits for an effect because it changes the navigation, which mustn't happen in the
  // middle of drawing.
  useEffect(() => {
    if (isAnothers) close();
  }, [isAnothers, close]);

  const onBack = () => {
    Keyboard.dismiss();
    close();
  };

  // The order matters: the password check comes before any request, so a half-filled change stops
  // the profile save too. The last refusal is cleared before the new attempt, or its text would
  // stay on show while that runs.
  const onSave = async () => {
    // A guest's press only closes the page; neither request is sent.
    if (!user) return onBack();
    if (password.isHindered()) return;
    Keyboard.dismiss();
    setStep('saving');
    setRefusal(null);
    // Not awaited, so a slow or refused password change doesn't hold up the profile save.
    void password.change();
    const { firstName, lastName, mobile, dob } = details;
    const outcome = await saveProfile({
      firstName: firstName.value,
      lastName: lastName.value,
      mobile: mobile.stored,
      dob: dob.value,
    });
    // The step stays 'saving' for the 1000 milliseconds before closing, so the form stays busy and
    // SAVE can't be pressed a second time.
    if (outcome === 'saved') return void life.after(afterSaving, onBack);
    setRefusal(outcome);
    setStep('editing');
  };

  // The step changes before the request, which takes the dialog away and blocks going back. A true
  // answer closes the page; a false one makes the form usable again.
  const onDelete = async () => {
    setStep('deleting');
    if (await deleteAccount()) onBack();
    else setStep('editing');
  };

  const saving = step === 'saving';
  // Both save buttons run `onSave`. The one in the pair also waits until `passwordResetInvalid` is
  // false, while the wide one leaves the passwords to `isHindered`. Password fields are shown only
  // to customers whose provider is 'email'.
  return (
    <>
      <FormScreen busy={saving || step === 'deleting'}>
        <StatusBarLook of="settings" />
        <PageHeader title="My Profile" of="personal_details" themes={headerThemes} scroll={scroll} onBack={onBack} />
        <FormScreen.Body {...scroll.scrolling} contentContainerStyle={themed('personal_details,scroll_container')}>
          <View style={themed('personal_details,content_container')}>
            {user && <Portrait user={user} />}
            <DetailFields details={details} isGuest={!user} />
            {user && user.provider === 'email' && (
              <PasswordFields passwords={password.typed} problems={password.problems} onChange={password.type} />
            )}
            <DeleteLink deleting={step === 'deleting'} onPress={() => step === 'editing' && setStep('confirming')} />
          </View>
        </FormScreen.Body>
        <FormScreen.Action
          title={user ? 'Save details' : 'Continue to Payment'}
          disabled={!details.isComplete || step === 'deleting'}
          loading={saving}
          onPress={onSave}
          style={themed('personal_details,button')}
          below={
            <CancelAndSave
              ready={details.isComplete && !passwordResetInvalid(password.typed)}
              saving={saving}
              onSave={onSave}
              onCancel={onBack}
            />
          }
        >
          <Problem text={refusal && refusalText(refusal)} />
        </FormScreen.Action>
      </FormScreen>
      {step === 'confirming' && <DeleteConfirmation onDelete={onDelete} onClose={() => setStep('editing')} />}
    </>
  );
}

export const CustomerDetails = connector(Profile);

/** The change goes its own way beside the saving, and may end after the screen has gone. */
function usePasswordChange() {
  const [typed, setTyped] = useState(noPasswords);
  const [problems, setProblems] = useState<Partial<typeof typed>>({});
  // A ref and not state, because a second call must see the new value at once, before any redraw.
  const isUnderWay = useRef(false);
  return {
    typed,
    problems,
    // Merges the changed field into the others and clears all marks, so typing a new password also
    // removes a mark on the current one until the next press of save.
    type(change: Partial<typeof typed>) {
      setTyped((before) => ({ ...before, ...change }));
      setProblems({});
    },
    /** Marks what is missing from a change that was begun, and answers whether anything is. */
    isHindered() {
      // The result is returned directly as well as stored, since the new state can't be read until
      // the next drawing.
      const found = passwordProblems(typed);
      setProblems(found);
      return Object.keys(found).length > 0;
    },
    // Sends the passwords as they were at the press. Failure is told through a dialog, which
    // doesn't depend on this screen still being there. Any outcome besides 'changed' and 'refused'
    // keeps the typed text and shows no alert.
    async change() {
      if (isUnderWay.current) return;
      isUnderWay.current = true;
      const outcome = await changePassword(typed);
      isUnderWay.current = false;
      // After a failed save, the next press would try the old password.
      if (outcome === 'changed') setTyped(noPasswords);
      if (outcome === 'refused')
        dialogs.alert('Your password was not changed. Please check your details and try again.');
    },
  };
}

const headerThemes: HeaderThemes = {
  header: 'personal_details,border',
  title: ['account_page,title_text', 'personal_details,title_text', 'personal_details,title,text'],
  backHolder: 'rewards_hub,back_button,container',
  back: 'rewards_hub,back_button,image,container',
  backPicture: ['rewards_hub,back_button,image,image', 'profile_details,close_button,image'],
};
