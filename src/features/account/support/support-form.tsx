/*
 * Runs a support form page by page and sends the answers from the last page. Each scene receives
 * the answers given so far, adds its own and either opens the next scene with them or sends them
 * all. What a page asks is left to an order list or a set of text inputs, which both report back
 * through `goOn`. The `step` then drives the busy state, the block on going back and the closing
 * sheets.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { answersOf, type PageValues, pageOf, submission } from '@/core/account/support-form';
import { api } from '@/core/backend';
import { withRequestTimeout } from '@/core/lifetime/within';
import type { SupportAnswer, SupportFormDefinition } from '@/core/model/support';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { useBack } from '@/ui/back';
import { FormScreen } from '@/ui/form';
import { Heading } from '@/ui/page';
import { useNewTheme } from '@/ui/redraw';
import { StatusBarLook } from '@/ui/status-bar';
import { InputsPage } from './inputs-page';
import { OrderSelectPage } from './order-select-page';
import { SupportErrorModal, SupportSuccessModal } from './result-sheets';

/**
 * Company, site and customer are read at the moment of sending, not when the form was opened.
 * Without a company no request is made and the result is 'failed'.
 */
async function sendForm(form: SupportFormDefinition, answers: SupportAnswer[]) {
  const { company, selectedStore: site_id, user } = store.getState();
  if (!company) return 'failed';
  const reply = await withRequestTimeout(
    api.sendSupportForm({ company: company.id, site_id, ...submission(form, answers, user) }),
  );
  // Anything other than the failure marker counts as sent; the reply's content isn't looked at.
  return reply === 'REQUEST_FAILED' ? 'failed' : 'sent';
}

/** One page of a form. Each is a scene of its own, so going back finds the one before as it was left. */
export function SupportForm({ form, pageIndex, inputs: earlier, close }: SceneProps<'supportForm'>) {
  useNewTheme();
  const { inputs, picksOrder, isLast } = pageOf(form, pageIndex);
  const [step, setStep] = useState<'filling' | 'sending' | 'sent' | 'failed'>('filling');
  // Whoever left now wouldn't learn what became of it.
  useBack(() => false, step === 'sending');

  const goOn = async (values: PageValues) => {
    Keyboard.dismiss();
    // Builds a new list and leaves `earlier` as it was, so going back and continuing again doesn't
    // add this page's answers twice. Two earlier answers and one from here pass on three.
    const answers = [...earlier, ...answersOf(inputs, values)];
    // A page before the last one sends nothing and keeps its step at 'filling', so it is ready for
    // use when the customer comes back to it.
    if (!isLast) return navigation.open('supportForm', { form, pageIndex: pageIndex + 1, inputs: answers });
    setStep('sending');
    // The argument is awaited first, so the step remains 'sending' until the outcome is known and
    // then becomes 'sent' or 'failed'.
    setStep(await sendForm(form, answers));
  };

  // 'sent' still counts as busy, so the form can't be sent again from behind the success sheet.
  // 'failed' doesn't, and as the inputs page stays mounted throughout, its texts are still there
  // for another try.
  const sending = step === 'sending' || step === 'sent';
  // Closing the success sheet leaves the whole support section, not just this page. Closing the
  // error sheet only returns to 'filling'. Only the order page has a title.
  return (
    <>
      <FormScreen busy={sending} style={themed(picksOrder ? 'support,container' : 'support_form,container')}>
        <StatusBarLook of="settings" />
        <Heading
          title={picksOrder && 'Select an order'}
          themes={{
            title: ['support,title', 'account_page,title_text', 'support,title_text'],
            backHolder: 'rewards_hub,back_button,container',
            back: 'rewards_hub,back_button,image,container',
            backPicture: [
              'rewards_hub,back_button,image,image',
              picksOrder ? 'support,close_button,image' : 'support_form,close_button,image',
            ],
          }}
          onBack={close}
        />
        {picksOrder ? (
          <OrderSelectPage inputs={inputs} sending={sending} onPick={(order) => goOn({ [picksOrder.id]: order })} />
        ) : (
          <InputsPage inputs={inputs} isLast={isLast} sending={sending} onFilled={goOn} />
        )}
      </FormScreen>
      {step === 'sent' && (
        <SupportSuccessModal message={form.success_message} onClose={() => navigation.leave('support')} />
      )}
      {step === 'failed' && <SupportErrorModal message={form.error_message} onClose={() => setStep('filling')} />}
    </>
  );
}
