import { useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { plainText } from '@/core/model/character-references';
import { findById } from '@/core/model/id';
import { listText } from '@/core/model/list-text';
import { isAutomatic, isDeal, type Reward, rewardKind } from '@/core/model/promotion';
import { navigation } from '@/core/navigation';
import type { SceneProps } from '@/core/navigation/scenes';
import { type Refused, unanswered } from '@/core/promotions/redeem';
import { readyToAdd } from '@/core/setup/order-session';
import { store } from '@/core/state/store';
import { themed } from '@/core/theme';
import { analytics } from '@/platform/analytics';
import { Field } from '@/ui/form';
import { haptic } from '@/ui/haptic';
import { column, isShown, space, type } from '@/ui/look';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { dealOnArrival } from './deal-on-arrival';
import { Refusal, SuccessMark } from './outcome';
import { routePromotion } from './route-promotion';
import { joinsList, useRedeem } from './use-redeem';

/**
 * The sheet for entering a promotion code. Opened from the account or checkout, it offers to use the reward at once.
 */
export function CodeModal({ from, close }: SceneProps<'code'>) {
  const sheet = useRef<SheetHandle>(null);
  const [code, setCode] = useState('');
  const { applyingCode, rewards, refused, apply } = useRedeem();

  const applyCode = async () => {
    const granted = await apply({ code });
    if (!granted) return;
    const [{ id, type, name }] = granted;
    analytics.log('redeem_code', { promotion_id: id, promotion_type: type, promotion_name: name });
    if (joinsList(granted)) sheet.current?.close();
    setTimeout(() => haptic('notificationSuccess'), 600);
  };

  const leave = (answer?: 'order', next?: () => void) =>
    sheet.current?.close(() => {
      close(answer);
      next?.();
    });

  return (
    <Sheet ref={sheet} onClosed={close}>
      {rewards ? (
        <Redeemed rewards={rewards} from={from} leave={leave} />
      ) : (
        <>
          <Sheet.Title style={themed(['content_modal,title_text', 'order_notes_modal,title_text'])}>
            Enter code
          </Sheet.Title>
          <Sheet.Body contentContainerStyle={themed('content_modal,form_container', styles.form)}>
            <CodeBox code={code} error={refused?.body} onChange={setCode} />
          </Sheet.Body>
          <Sheet.Action title="Apply" parent="product_modal" loading={applyingCode} onPress={applyCode} />
        </>
      )}
    </Sheet>
  );
}

function CodeBox({ code, error, onChange }: { code: string; error?: string; onChange: (code: string) => void }) {
  const input = { value: code, onChangeText: onChange, placeholder: 'Enter code...', maxLength: 120 };
  // A theme may hide the box below and show this single-line input instead.
  const line = themed(['form_input,input_text', 'code_modal,input_text'], styles.line);
  return (
    <>
      {isShown(line) && <TextInput {...input} aria-label="Code" autoCapitalize="characters" style={line} />}
      <Field
        {...input}
        label="Code"
        kind="code"
        boxed
        multiline
        counted
        returnKeyType="done"
        error={error}
        styles={{
          box: themed('order_notes_modal,notes,container'),
          input: themed('order_notes_modal,notes,text'),
          labelBox: themed('order_notes_modal,label_container'),
          counterBox: themed('order_notes_modal,character_count_container'),
        }}
      />
    </>
  );
}

type RedeemedProps = Pick<SceneProps<'code'>, 'from'> & {
  rewards: Reward[];
  leave: (answer?: 'order', next?: () => void) => void;
};

/** The button that leads on. Without a menu there is nothing to choose from yet. */
function wayOn({ rewards: [first], from, leave }: RedeemedProps, onNoMenu: () => void) {
  const kind = rewardKind(first);
  if (!from) return { title: 'Close', onPress: () => leave() };
  if (kind !== 'credit' && kind !== 'promotion') {
    return { title: 'Browse rewards', onPress: () => leave(undefined, () => navigation.open('rewardsHub')) };
  }
  const promotion = findById(store.getState().promotions, first.id);
  // The order that it is for is already in front of the customer.
  if (from === 'checkout' && promotion?.type !== 'promotional_product')
    return { title: 'Continue', onPress: () => leave(undefined, () => promotion && routePromotion(promotion, 'list')) };
  if (promotion?.type !== 'promotional_product') {
    const showDeal = () => promotion && isDeal(promotion) && dealOnArrival.set(promotion.id);
    return { title: 'Start my order', onPress: () => leave('order', showDeal) };
  }
  const choose = async () =>
    (await readyToAdd()) ? leave(undefined, () => routePromotion(promotion, 'code-sheet')) : onNoMenu();
  return { title: 'Choose an item', onPress: () => void choose() };
}

/** A deal that the customer has to apply isn't promised to them. */
const comesByItself = (reward: Reward) =>
  reward.type === 'free_delivery' ||
  rewardKind(reward) === 'credit' ||
  isAutomatic(findById(store.getState().promotions, reward.id));

function endingOf(reward: Reward, from: RedeemedProps['from']) {
  const kind = rewardKind(reward);
  if (kind === 'points') return 'are now yours.';
  if (kind !== 'credit' && kind !== 'promotion') return null;
  const isForNextOrder = from !== 'checkout' && comesByItself(reward);
  return isForNextOrder ? 'is now yours. It will be applied to your next order.' : 'is now yours.';
}

function Redeemed(props: RedeemedProps) {
  const { rewards, from, leave } = props;
  const [refused, setRefused] = useState<Refused>();
  const ending = endingOf(rewards[0], from);
  return (
    <>
      <SuccessMark family="code_modal" />
      <Sheet.Title style={[styles.redeemed, themed('content_modal,title_text')]}>Redeemed!</Sheet.Title>
      <Sheet.Message role="status">
        {ending && `${listText(rewards.map(({ name }) => plainText(name)))} ${ending}`}
      </Sheet.Message>
      {refused && <Refusal refused={refused} />}
      <Sheet.Action parent="product_modal" {...wayOn(props, () => setRefused(unanswered))} />
      {from === 'account' && (
        <View style={styles.second}>
          <Sheet.Action type="secondary" title="Close" onPress={() => leave()} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  form: { ...column, paddingHorizontal: space.wide, paddingTop: space.large },
  line: { ...type.body, display: 'none', minHeight: 50 },
  redeemed: { marginTop: space.large },
  second: { marginTop: -space.wide },
});
