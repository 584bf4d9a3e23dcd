import React from 'react';
import { Keyboard, StyleSheet, type TextInputKeyPressEvent, View } from 'react-native';
import { api } from '@/core/backend';
import { Lifetime } from '@/core/lifetime/lifetime';
import { withRequestTimeout } from '@/core/lifetime/within';
import type { Id } from '@/core/model/id';
import { themed } from '@/core/theme';
import { ErrorText, Field } from '@/ui/form';
import { Icon } from '@/ui/icon';
import { column, space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { Touchable } from '@/ui/touchable';

type Props = { company: Id; order_id: Id; closeModal: () => void; onSave: () => void };

type State = {
  rating: number;
  ratingBefore: number;
  comment: string;
  refusedKeys: number;
  loading: boolean;
  showError: boolean;
};

const maxLength = 250;

/** Stars and a comment for an order. */
export class OrderReviewModal extends React.Component<Props, State> {
  state: State = { rating: 0, ratingBefore: 0, comment: '', refusedKeys: 0, loading: false, showError: false };
  private life = new Lifetime();
  private sheet = React.createRef<SheetHandle>();

  componentWillUnmount() {
    this.life.end();
  }

  private rate = (star: number) =>
    this.setState(({ rating }) => ({ rating: star === 1 && rating === 1 ? 0 : star, ratingBefore: rating }));

  private onKeyPress = ({ nativeEvent }: TextInputKeyPressEvent) => {
    const { comment, refusedKeys } = this.state;
    if (comment.length >= maxLength && nativeEvent.key !== 'Backspace') this.setState({ refusedKeys: refusedKeys + 1 });
  };

  private send = async () => {
    const { company, order_id, onSave } = this.props;
    const { rating, comment } = this.state;
    Keyboard.dismiss();
    this.setState({ loading: true, showError: false });
    // Not the lifetime's timer: the review goes out even if the sheet has gone.
    await new Promise((resolve) => setTimeout(resolve, 1000));
    const reply = await withRequestTimeout(api.sendReview({ company, order_id, rating, comment }));
    if (this.life.ended) return;
    if (reply !== 'SUCCESS') return this.setState({ loading: false, showError: true });
    this.sheet.current?.close();
    onSave();
  };

  render() {
    const { rating, ratingBefore, comment, refusedKeys, loading, showError } = this.state;
    return (
      <Sheet ref={this.sheet} busy={loading} maxHeight={1} onClosed={this.props.closeModal}>
        <Sheet.Body>
          <Sheet.Title>How did we do?</Sheet.Title>
          <View style={themed('content_modal,form_container', styles.form)}>
            <Stars rating={rating} before={ratingBefore} onPress={this.rate} />
            <Field
              boxed
              counted
              multiline
              label="Comments"
              maxLength={maxLength}
              refusedKeys={refusedKeys}
              onKeyPress={this.onKeyPress}
              returnKeyType="done"
              value={comment}
              onChangeText={(comment) => this.setState({ comment })}
            />
            {showError && (
              <View style={themed('signup_modal,error_container')}>
                <ErrorText style={themed('signup_modal,error_text')}>
                  Something went wrong. Please check your internet connection and try again.
                </ErrorText>
              </View>
            )}
          </View>
        </Sheet.Body>
        <Sheet.Action title="Send your review" disabled={rating === 0} loading={loading} onPress={this.send} />
      </Sheet>
    );
  }
}

type StarsProps = { rating: number; before: number; onPress: (star: number) => void };

const Stars = ({ rating, before, onPress }: StarsProps) => (
  <View role="radiogroup" aria-label="Rating" style={styles.stars}>
    {[1, 2, 3, 4, 5].map((star) => (
      <Touchable
        key={star}
        role="radio"
        label={star === 1 ? '1 star' : `${star} stars`}
        state={{ checked: star === rating }}
        onPress={() => onPress(star)}
        style={styles.star}
      >
        <Icon name="star" weight="solid" size={32} color="#DDDDDD" style={themed('review_modal,star')} />
        {star <= rating && (
          <Motion movement="fadeInUp" duration={150} delay={Math.max(0, 50 * (star - 1 - before))} style={styles.lit}>
            <Icon name="star" weight="solid" size={40} color="#F5B81C" style={themed('review_modal,star_selected')} />
          </Motion>
        )}
      </Touchable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  form: { ...column, paddingHorizontal: space.wide },
  stars: { flexDirection: 'row', justifyContent: 'center', marginVertical: space.large },
  star: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  lit: { position: 'absolute' },
});
