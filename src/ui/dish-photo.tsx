import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { configured } from '@/core/theme';
import { Motion } from './motion';
import { Photo } from './photo';
import { Spinner } from './spinner';

type Props = Omit<React.ComponentProps<typeof Photo>, 'waiting'> & {
  waitingStyle?: StyleProp<ViewStyle>;
  spinnerStyle?: StyleProp<ViewStyle>;
};

/** A photo that fills a frame in a product's sheet. Where it is slow to come, the brand's sign of waiting shows. */
export const DishPhoto = ({ waitingStyle, spinnerStyle, ...photo }: Props) => (
  <Photo
    {...photo}
    waiting={
      <Motion movement="fadeIn" delay={500} duration={500} style={[styles.waiting, waitingStyle]}>
        <Spinner size={40} color={configured('product,loader_color', '#777777')} style={spinnerStyle} />
      </Motion>
    }
  />
);

const styles = StyleSheet.create({
  waiting: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
