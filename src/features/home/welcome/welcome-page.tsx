import { ScrollView, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { isTruthy, themed, themeImage } from '@/core/theme';
import { orderButtonText } from '@/features/home/order-button-text';
import { RewardBalance } from '@/features/loyalty/reward-balance';
import { rewardsPlace } from '@/features/menu/tutorial/highlights';
import { fonts } from '@/ui/fonts';
import { Icon } from '@/ui/icon';
import { colours, radius, space, textSize, type, unscrolled } from '@/ui/look';
import { Picture } from '@/ui/picture';
import { isNotchedPhone } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { useWindowDimensions } from '@/ui/window';
import type { Greeting } from './greeting';

type WelcomePageProps = {
  greeting: Greeting;
  /** Under the greeting, where they make sense at the moment. */
  joinUs?: () => void;
  trackOrder?: () => void;
  reorder?: () => void;
  openAccount: () => void;
  openMenu: () => void;
  /** Where the brand has coins. */
  openRewards?: () => void;
  payInStore?: () => void;
};

/** In a window that is no higher, as of a phone on its side, the texts and buttons leave no room for the food. */
const low = 480;

/** The brand's welcome: a greeting, something to make one hungry, and the way to the menu. */
export function WelcomePage({
  greeting,
  joinUs,
  trackOrder,
  reorder,
  openAccount,
  openRewards,
  openMenu,
  payInStore,
}: WelcomePageProps) {
  const { width, height } = useWindowDimensions();
  return (
    <View style={themed('container_bg', styles.page)}>
      <Picture
        source={themeImage('welcome_background')}
        fade={0}
        style={themed('welcome,welcome_background_image', styles.background)}
      />
      <ScrollView bounces={false} showsVerticalScrollIndicator={false} contentContainerStyle={styles.scrolled}>
        <View style={themed('welcome,header_container', styles.header)}>
          <AccountIcon onPress={openAccount} />
          {openRewards && (
            <RewardBalance disabled={isTruthy('welcome,rewards_button_inactive')} onPress={openRewards} />
          )}
        </View>
        <View style={themed('welcome,container', styles.content)}>
          <Text role="heading" style={themed('welcome,title_text', styles.title)}>
            {greeting.title}
          </Text>
          <Text style={themed('welcome,body_text', styles.body)}>{greeting.body}</Text>
          <View style={styles.offers}>
            {joinUs && <Offer title="Join us" look="join_button" onPress={joinUs} />}
            {trackOrder && <Offer title="Track order" look="track_order_button" onPress={trackOrder} />}
            {reorder && <Offer title="Reorder" look="track_order_button" onPress={reorder} />}
          </View>
          <View pointerEvents="none" style={styles.middle}>
            {height > low && (
              <Picture
                source={themeImage('welcome_feature')}
                contentFit="contain"
                style={[styles.feature, { width, height: 1.25 * width }, themed('welcome_feature_image')]}
              />
            )}
          </View>
          <Touchable onPress={openMenu} style={themed('welcome,order_button,container', styles.order)}>
            <Text style={themed('welcome,order_button,text', styles.orderText)}>{orderButtonText()}</Text>
            <UpArrow />
            <View style={themed('welcome,order_button,label,container', styles.label)}>
              <Text style={themed('welcome,order_button,label,text', styles.labelText)}>Express Menu</Text>
            </View>
          </Touchable>
          {payInStore && (
            <Touchable onPress={payInStore} style={themed('welcome,pay_button,container', styles.pay)}>
              <Text style={themed('welcome,pay_button,text', styles.payText)}>Pay with the App</Text>
              <UpArrow />
            </Touchable>
          )}
        </View>
      </ScrollView>
    </View>
  );
}

function AccountIcon({ onPress }: { onPress: () => void }) {
  const picture = themeImage('welcome_account_icon');
  return (
    <Touchable label="Your account" onPress={onPress} hitSlop={40}>
      {picture ? (
        <Picture source={picture} contentFit="contain" style={styles.account} />
      ) : (
        <Icon name="user" size={28} color={colours.paper} />
      )}
    </Touchable>
  );
}

type OfferProps = { title: string; look: 'join_button' | 'track_order_button'; onPress: () => void };

const Offer = ({ title, look, onPress }: OfferProps) => (
  <Touchable label={title} onPress={onPress} style={themed(`welcome,${look},container`, styles.offer)}>
    <Text style={themed(`welcome,${look},text`, styles.offerText)}>{title}</Text>
  </Touchable>
);

const UpArrow = () => (
  <Picture
    source={themeImage('welcome_up_arrow')}
    contentFit="contain"
    style={themed('welcome,order_button,up_arrow', styles.arrow)}
  />
);

const wide: ViewStyle = {
  alignItems: 'center',
  justifyContent: 'center',
  minHeight: 60,
  paddingHorizontal: space.wide,
  borderRadius: radius.round,
};

const wideText: TextStyle = { ...type.heading, textAlign: 'center' };

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', ...unscrolled },
  // The white texts need a ground before the picture comes, and where it doesn't.
  background: { position: 'absolute', top: 0, left: 0, width: '100%', height: '110%', backgroundColor: colours.ink },
  scrolled: { flexGrow: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 36,
    marginTop: rewardsPlace.top,
    // Their tutorial shows the rewards with a rim of 8.
    paddingHorizontal: rewardsPlace.right + 8,
  },
  account: { width: 28, height: 28 },
  content: {
    flexGrow: 1,
    alignSelf: 'center',
    width: '100%',
    maxWidth: 560,
    paddingTop: space.wide,
    paddingHorizontal: space.wide,
    paddingBottom: isNotchedPhone ? 44 : 24,
  },
  title: { ...type.display, textAlign: 'center', color: colours.paper },
  body: { ...type.body, marginTop: space.small, textAlign: 'center', color: colours.paper },
  offers: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: space.medium,
    marginTop: space.large,
  },
  offer: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    paddingHorizontal: space.wide,
    borderRadius: radius.round,
    borderWidth: 1.5,
    borderColor: colours.paper,
  },
  offerText: {
    fontFamily: fonts.bold,
    fontSize: textSize.detail,
    letterSpacing: 0.6,
    textTransform: 'uppercase',
    color: colours.paper,
  },
  // What the texts and the buttons leave free. The food lies behind them where that is little.
  middle: { zIndex: -1, flex: 1, minHeight: 24, alignItems: 'center', justifyContent: 'center' },
  feature: { position: 'absolute', maxHeight: '135%' },
  order: { ...wide, backgroundColor: colours.paper },
  orderText: { ...wideText, color: colours.ink },
  label: {
    position: 'absolute',
    top: -12,
    right: 24,
    paddingHorizontal: space.medium,
    paddingVertical: space.tiny,
    borderRadius: radius.medium,
    backgroundColor: colours.ink,
  },
  labelText: { ...type.caption, fontFamily: fonts.semiBold, color: colours.paper },
  pay: { ...wide, marginTop: space.medium, borderWidth: 1.5, borderColor: colours.paper },
  payText: { ...wideText, color: colours.paper },
  arrow: { display: 'none', position: 'absolute', right: 24, width: 20, height: 20 },
});
