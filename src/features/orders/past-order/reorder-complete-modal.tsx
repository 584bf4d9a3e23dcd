/*
 * Tells the customer that the products are in the cart, and hands the only button to openCheckout.
 */
import { StyleSheet } from 'react-native';
import { Sheet } from '@/ui/sheet';

/** It can only be left for checkout. */
export const ReorderCompleteModal = ({ openCheckout }: { openCheckout: () => void }) => (
  <Sheet centered cancelable={false} maxHeight={0.6} styles={styles}>
    <Sheet.Title>Products added</Sheet.Title>
    <Sheet.Body>Your products have been added to your cart</Sheet.Body>
    <Sheet.Action parent="signup_modal" title="Continue to checkout" onPress={openCheckout} />
  </Sheet>
);

/**
 * On a wide screen the content stops at 460 and stays in the middle.
 */
const styles = StyleSheet.create({ content: { maxWidth: 460, alignSelf: 'center', paddingHorizontal: 30 } });
