import type { StyleProp, ViewStyle } from 'react-native';
import { configured } from '@/core/theme';
import { Photo } from './photo';
import { Spinner } from './spinner';

type Props = Omit<React.ComponentProps<typeof Photo>, 'waiting'> & { spinnerStyle?: StyleProp<ViewStyle> };

/** A photo that fills a frame in a product's sheet. Where it is slow to come, the brand's sign of waiting shows. */
export const DishPhoto = ({ spinnerStyle, ...photo }: Props) => (
  <Photo
    {...photo}
    waiting={<Spinner size={40} color={configured('product,loader_color', '#777777')} style={spinnerStyle} />}
  />
);
