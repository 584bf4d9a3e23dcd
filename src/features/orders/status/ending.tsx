/*
 * Draws the end of an order's status page: the notice that the order has arrived, and the footer
 * that asks for a review and leads back to the menu. Neither keeps state or navigates by itself.
 * The thanks, whether a review was sent and what the buttons do all come from the caller.
 */
import { StyleSheet, View } from 'react-native';
import { themed } from '@/core/theme';
import { Button } from '@/ui/button';
import { space, touchSize, type } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { SuccessAnimation } from '@/ui/success-animation';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';

/** Shown from the driver's arrival until the store completes the order; then the page's heading says so. */
export const Arrival = ({ thanks }: { thanks: string }) => (
  <View style={themed('order_status,confirmation,container', styles.arrival)}>
    <SuccessAnimation style={themed('order_status,confirmation,animation', styles.tick)} />
    <Motion movement="fadeInUp" duration={500}>
      <Text role="heading" style={themed('order_status,confirmation,title_text', styles.title)}>
        Your order has arrived
      </Text>
      <Text style={themed('order_status,confirmation,body_text', styles.text)}>{thanks}</Text>
    </Motion>
  </View>
);

/**
 * The caller owns reviewSubmitted and has to set it once a review is sent, as the footer doesn't
 * do so after leaveReview.
 */
export type ReviewFooterProps = { reviewSubmitted: boolean; leaveReview: () => void; goBack: () => void };

/**
 * The question and its button give way to the thanks, but the way back to the menu stands outside
 * that choice and stays in both cases.
 */
export function ReviewFooter({ reviewSubmitted, leaveReview, goBack }: ReviewFooterProps) {
  // Shared by the question and the thanks, so they look alike. The thanks have the role of a
  // status, which lets a screen reader announce them.
  const words = themed('order_status,confirmation,footer_text', styles.invitation);
  return (
    <View style={themed('product_modal,button,container', styles.footer)}>
      {reviewSubmitted ? (
        <Motion movement="fadeIn">
          <Text role="status" style={words}>
            Thank you for your feedback
          </Text>
        </Motion>
      ) : (
        <>
          <Text style={words}>
            How did we do? Let us know with a quick review! It helps us create a better experience for you in the
            future.
          </Text>
          <Button parent="product_modal" title="Leave a review" onPress={leaveReview} />
        </>
      )}
      <Touchable onPress={goBack} hitSlop={10} style={themed('product_modal,button,remove_container', styles.back)}>
        <Text style={themed('product_modal,button,remove_text', type.strong)}>Return to menu</Text>
      </Touchable>
    </View>
  );
}

/**
 * The negative margins let the footer reach space.large beyond its parent's content on both sides;
 * the invitation then keeps its own, wider margin. The way back is at least touchSize high, and
 * its hitSlop adds 10 on each side.
 */
const styles = StyleSheet.create({
  arrival: { alignItems: 'center', paddingTop: space.medium },
  tick: { width: 88, height: 88, marginBottom: space.small },
  title: { ...type.title, textAlign: 'center' },
  text: { ...type.body, marginTop: space.tiny, textAlign: 'center' },
  footer: { gap: space.medium, marginHorizontal: -space.large },
  invitation: { ...type.detail, marginHorizontal: space.huge, textAlign: 'center' },
  back: { minHeight: touchSize, alignSelf: 'center', justifyContent: 'center' },
});
