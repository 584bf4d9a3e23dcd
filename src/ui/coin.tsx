import type { ImageStyle, StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { Circle, Path, Svg } from 'react-native-svg';
import { configured, isTruthy, themed, themeImage } from '@/core/theme';
import { colours } from './look';
import { Motion } from './motion';
import { Picture } from './picture';

/** What the brand calls its coins. */
export const coinName = () => configured('custom_coin_name', '') || 'Tobbin Coins';

const gold = { edge: '#D99A1C', rim: '#F7C72F', groove: '#E9B022', field: '#FBD75B', mark: '#A66A0B' };
const branded = { edge: '#64040D', rim: '#A11320', groove: '#87101B', field: '#B92533', mark: colours.ground };

const star = 'M50 28l6.6 14.1 15.4 1.9-11.3 10.6 2.9 15.3L50 62.4l-13.6 7.5 2.9-15.3L28 44l15.4-1.9z';

/** The coin as the app draws it, as large as its place. */
export function CoinFace() {
  const { edge, rim, groove, field, mark } = isTruthy('custom_coin_animation') ? branded : gold;
  return (
    <Svg width="100%" height="100%" viewBox="0 0 100 100">
      <Circle cx={50} cy={50} r={48} fill={rim} stroke={edge} strokeWidth={3.5} />
      <Circle cx={50} cy={50} r={34} fill={field} stroke={groove} strokeWidth={2.5} />
      <Path d={star} fill={mark} stroke={mark} strokeWidth={2} strokeLinejoin="round" />
    </Svg>
  );
}

type IconProps = {
  size: number;
  /** The theme's picture in place of the usual one. */
  asset?: string;
  style?: StyleProp<ImageStyle>;
};

/** The small coin beside a balance or a price. */
export function CoinIcon({ size, asset = '', style }: IconProps) {
  const picture = themeImage(asset) ?? themeImage('welcome_credits_icon');
  const place = [{ width: size, height: size }, style];
  if (picture) return <Picture source={picture} contentFit="contain" style={place} />;
  return (
    <View aria-hidden style={place}>
      <CoinFace />
    </View>
  );
}

type Props = {
  /** Of its place; the drawn coin leaves a margin in it. */
  size?: number;
  styles?: StyleProp<ViewStyle & ImageStyle>;
  autoPlay?: boolean;
};

/** The large coin, which turns over now and then; or the brand's still picture of it. */
export function CoinLottieAnimation({ size = 150, styles, autoPlay = true }: Props) {
  const place = [{ width: size, height: size }, styles];
  const uri = configured<string | null>('static_coin_url', null);
  if (isTruthy('static_coin') && uri !== '') {
    return <Picture uri={uri} contentFit="contain" style={[place, themed('coin_animation,image')]} />;
  }
  return (
    <Motion
      aria-hidden
      movement="flip"
      duration={3200}
      curve="ease-in-out"
      loop
      playing={autoPlay}
      style={[{ padding: size / 5 }, place]}
    >
      <CoinFace />
    </Motion>
  );
}
