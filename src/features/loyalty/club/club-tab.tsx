/*
 * Draws the club page from the store: the loyalty and Strava sections, two rows that count
 * challenges and rewards, and a banner with the customer's first name. On mounting it asks for
 * promotions, the server's time and the menu without waiting, so the page shows what the store
 * holds and changes as answers reach it. Without a user, both section buttons lead to `signUp`,
 * while the count rows still open their lists.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ensureMenu } from '@/core/catalogue/menu';
import { navigation } from '@/core/navigation';
import { clubRewards } from '@/core/promotions/rewards';
import { refreshPromotions } from '@/core/session/promotions';
import { dropExpiredOrder } from '@/core/setup/order-session';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { serverClock } from '@/core/time/server-clock';
import { signUp } from '@/features/loyalty/hub/sign-up-view';
import { device } from '@/platform/device';
import { Button } from '@/ui/button';
import { Icon } from '@/ui/icon';
import { colours, column, radius, space, touchSize, type } from '@/ui/look';
import { OutlineText } from '@/ui/outline-text';
import { statusBarHeight } from '@/ui/screen-edges';
import { useServerTime } from '@/ui/server-time';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { TierBar } from './tier-bar';

/**
 * The expired order is dropped first, so that the promotions don't open on top of it.
 */
function openRewards() {
  dropExpiredOrder();
  navigation.open('promotions', { renderNativeModal: true });
}

/** The brand's club: the customer's tier, their link to Strava, and what there is to win. */
export function ClubTab() {
  const user = useSelector((state: AppState) => state.user);
  // Selects the number rather than the list, so a new list of the same length causes no redraw.
  const challenges = useSelector((state: AppState) => state.lockedPromotions.length);
  // Called for its effect on this component; the value isn't used. The selector below reads the
  // clock, and passing time alone doesn't run a selector again: that takes a change in the store
  // or a new render.
  useServerTime();
  // Counted against the server's clock rather than the device's, which the customer can set.
  // `RewardsModal` falls back on the same function, so both go by one rule.
  const rewards = useSelector((state: AppState) => clubRewards(state, serverClock.now()).length);
  // Runs once for each mounting. The three requests don't depend on each other, so none is
  // awaited.
  useEffect(() => {
    void refreshPromotions();
    void serverClock.ask();
    // The rewards lead to its products.
    void ensureMenu();
  }, []);
  // An empty string, for a guest or a customer without a first name, leaves the banner out.
  const firstName = user ? user.first_name : '';

  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.page}>
      <Section
        title="Loyalty"
        text={`You love ${device.appName}, and we love you back. A surprise waits in our loyalty program, and it grows with every purchase.`}
      >
        {user ? (
          <TierBar statusId={user.status_id} />
        ) : (
          <Button type="secondary" title="Create account or Sign in" onPress={signUp} style={styles.level} />
        )}
      </Section>
      <Section
        title="Movement"
        text={
          'We reward movement: track your activity in the app, and it counts.\n\nCome to eat or go for a walk, you are welcome either way.'
        }
      >
        {user && user.strava?.connected === true ? (
          <Text style={styles.linked}>STRAVA SUCCESSFULLY LINKED!</Text>
        ) : (
          <Button
            type="secondary"
            title="Link Your Strava"
            onPress={user ? () => navigation.open('strava') : signUp}
            style={styles.level}
          />
        )}
      </Section>
      <CountRow
        name="challenge_button"
        count={challenges}
        of="CHALLENGE"
        onPress={() => navigation.open('challenges')}
      />
      <CountRow name="rewards_button" count={rewards} of="REWARD" onPress={openRewards} />
      {firstName ? (
        <View style={styles.banner}>
          <Text style={themed('club_tab,member_since,text', styles.member)}>
            {`${firstName}, MEMBER SINCE OCT 2023`}
          </Text>
        </View>
      ) : null}
    </ScrollView>
  );
}

/**
 * A titled block with its action below the text. `OutlineText` takes the outline's colour as a
 * plain value, so the themed style is flattened to read the colour out of it. The heading role
 * sits on a wrapping view.
 */
const Section = ({ title, text, children }: { title: string; text: string; children: React.ReactNode }) => (
  <View style={styles.section}>
    <View role="heading">
      <OutlineText
        text={title}
        outlineColor={StyleSheet.flatten(themed('club_tab,title,outline', styles.outline)).color}
        style={themed('club_tab,title,text', styles.title)}
      />
    </View>
    <Text style={styles.text}>{text}</Text>
    {children}
  </View>
);

/**
 * `name` is also the middle part of the theme keys: 'rewards_button' gives
 * 'club_tab,rewards_button,container'. Renaming it would lose the row's theming.
 */
type CountRowProps = { name: 'challenge_button' | 'rewards_button'; count: number; of: string; onPress: () => void };

/**
 * A row with a large count, a noun and an arrow, pressed as a whole. The label for assistive
 * technology joins count and noun in lower case, such as '3 rewards'.
 */
function CountRow({ name, count, of, onPress }: CountRowProps) {
  // Only 1 takes the singular: 0 gives 'CHALLENGES', 1 'CHALLENGE' and 2 'CHALLENGES'. The plural
  // is a bare S, so `of` must be a word that forms it that way.
  const label = count === 1 ? of : `${of}S`;
  return (
    <Touchable
      label={`${count} ${label.toLowerCase()}`}
      onPress={onPress}
      style={[
        themed(`club_tab,${name},container`, styles.countRow),
        styles.across,
        name === 'challenge_button' && styles.divided,
      ]}
    >
      <Text style={themed(`club_tab,${name},count_text`, styles.count)}>{count}</Text>
      <Text style={themed(`club_tab,${name},label_text`, styles.label)}>{label}</Text>
      <View style={themed('club_tab,arrow,container', styles.onward)}>
        <Icon name="chevron-right" size={22} color={colours.ink} />
      </View>
    </Touchable>
  );
}

/**
 * Colours both the section titles and the circle behind the arrow.
 */
const yellow = '#ffff00';
/**
 * The line under each section and under the challenge row.
 */
const divider = { borderBottomWidth: 1, borderBottomColor: colours.line };

/**
 * The page's top padding leaves out `space.wide` because the first section adds it again as its
 * own padding: with a status bar of 20 and a `space.wide` of 16, 34 + 16 puts the title at 50.
 * `divided` comes last in the row's style list, so its transparent background wins over a themed
 * one.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: colours.ground },
  page: { ...column, paddingTop: statusBarHeight + 30 - space.wide, paddingBottom: space.huge },
  section: { ...divider, gap: space.medium, padding: space.wide },
  title: { ...type.display, fontSize: 36, lineHeight: 42, textTransform: 'uppercase', color: yellow },
  outline: { color: '#000000' },
  text: { ...type.body, color: colours.inkSoft },
  level: { marginHorizontal: 0 },
  linked: { ...type.label, color: colours.inkSoft },
  countRow: { gap: space.medium, paddingHorizontal: space.wide, paddingVertical: space.medium },
  across: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  divided: { ...divider, backgroundColor: 'transparent' },
  count: { ...type.display, fontSize: 50, lineHeight: 60 },
  label: { ...type.heading, flex: 1, fontSize: 20 },
  onward: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: yellow,
  },
  banner: { padding: space.medium, borderTopWidth: 1, borderBottomWidth: 1, borderColor: '#000000' },
  member: { ...type.label, textAlign: 'center', textTransform: 'uppercase' },
});
