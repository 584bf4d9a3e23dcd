import { render } from '@testing-library/react-native';
import { Platform, StyleSheet } from 'react-native';
import { pastOrder } from '@/core/fixtures/past';
import { burger, line, shop } from '@/core/fixtures/shop';
import { OrderRow } from '@/features/orders/history/order-row';
import { Motion } from '@/ui/motion';
import { startApp, switchOff } from './phone';

// The first run after an installation compiles the whole app while it starts.
jest.setTimeout(300_000);
afterEach(switchOff);

test('VoiceOver finds "Reorder" in the row of a past order', () => {
  const entry = pastOrder([line(burger)], shop());
  const { getByText } = render(<OrderRow entry={entry} isFirst isLast isBusy={false} onReorder={() => {}} />);
  const accessible: string[] = [];
  for (let part = getByText('Reorder', { includeHiddenElements: true }).parent; part; part = part.parent)
    if (typeof part.type === 'string' && part.props.accessible) accessible.push(part.props.role);
  // It takes what is accessible for one thing, and passes over what lies inside. Android doesn't.
  expect(accessible).toEqual(Platform.OS === 'ios' ? ['button'] : ['button', 'link']);
});

test('what moves goes without a colour that can’t be read, which would end its screen', () => {
  const style = { backgroundColor: 'F8F2E8', borderColor: '#EADFCB' };
  const { getByTestId } = render(<Motion movement="fadeIn" testID="moving" style={style} />);
  expect(StyleSheet.flatten(getByTestId('moving').props.style)).toEqual({ borderColor: '#EADFCB' });
});

type Phone = Awaited<ReturnType<typeof startApp>>;

/** From the home to the ways to pay, with a burger for $18.50. */
async function orderBurger({ press, pressText, fill }: Phone) {
  await press('Order now');
  await press('Burgers', 'tab');
  await pressText('The Tobbin');
  await press('Add to order');
  await press('No thanks');
  await press('View cart, 1 item');
  await press(/^Checkout/);
  await press('Continue as a guest');
  await fill('First Name', 'Jo');
  await fill('Last Name', 'Reed');
  await fill('Email Address', 'jo@example.com');
  await fill('Mobile Number', '0491570110');
  await press('Continue to Payment');
}

test('a guest orders a burger and pays by the card that the phone fills in', async () => {
  const phone = await startApp();
  await orderBurger(phone);
  await phone.autoFill({ 'Card Number': '4111111111111111', Expiry: '04/45', CVV: '123' });
  await phone.press('Place order, $18.72');
  await phone.see('Track your order');
  expect(await phone.books()).toEqual({ orders: [18.72], charges: [18.72] });
});

test('a brand without any outside service takes an order too', async () => {
  const phone = await startApp({ fewestServices: true });
  await orderBurger(phone);
  await phone.press('Pay with cash', 'radio');
  await phone.press('Place order, $18.50');
  await phone.see('Track your order');
  expect(await phone.books()).toEqual({ orders: [18.5], charges: [] });
});

test('staff make a tablet a kiosk, and its card reader takes the money for a pizza', async () => {
  const { press, pressText, fill, see, books } = await startApp({
    tablet: true,
    sandbox: { theme: { allowed_manufacturers_for_kiosk: ['tabletmaker'] }, reader: { pace: 50 } },
  });
  await press('Yes');
  await press(/412 Crown Street/);
  await fill('Name', 'By the door');
  await press('Create Kiosk');
  await press('Front counter - stripeM2');
  await press('Start an order', 'link');
  await press('Wood-fired pizza', 'tab');
  await pressText('Margherita');
  await press(/^Add.* to order/);
  await press('CHECKOUT');
  await fill('Name', 'Ada');
  await press('Pay now');
  await see('Return to home');
  const { orders, charges } = await books();
  expect(orders).toHaveLength(1);
  expect(charges).toEqual(orders);
});
