/*
 * Fills a screen with an introduction, a help text that unfolds, and a card for each locked
 * promotion in the store. The list follows the store, so the cards change with it while the screen
 * is open, and an empty list gives way to a themed message. Whether the help is unfolded is known
 * only to this component.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { fonts } from '@/ui/fonts';
import { Header } from '@/ui/header';
import { Icon } from '@/ui/icon';
import { colours, column, space, type } from '@/ui/look';
import { homeBarHeight, statusBarHeight } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { Challenge } from './challenge';
import { help, introduction, noChallenges } from './texts';

/**
 * Start of the theme keys for the empty state; with ',text' added it becomes
 * 'club_tab,challenges_modal,empty_state,text'.
 */
const empty = 'club_tab,challenges_modal,empty_state';

/** The promotions that workouts unlock, and how to take part. */
export function Challenges({ close }: SceneProps<'challenges'>) {
  // Returns the stored array itself, so the screen is redrawn only when that array is replaced.
  // Filtering inside the selector would make a new array at each run and cause needless redraws.
  const promotions = useSelector((state: AppState) => state.lockedPromotions);
  // Drives the arrow, the state told to assistive technology and the help text together, so the
  // three can't disagree.
  const [expanded, setExpanded] = useState(false);
  return (
    <View style={themed('container_bg', styles.screen)}>
      <Header modal icon="times" title="Challenges" onPress={close} style={styles.header} titleStyle={styles.title} />
      <ScrollView contentContainerStyle={styles.page}>
        <View style={styles.introduction}>
          <Text style={styles.text}>{introduction}</Text>
          <Touchable label="How it works" state={{ expanded }} hitSlop={40} onPress={() => setExpanded(!expanded)}>
            <Icon name={expanded ? 'angle-down' : 'angle-right'} size={20} color={colours.inkSoft} />
          </Touchable>
        </View>
        {expanded && <Text style={styles.help}>{help}</Text>}
        {promotions.map((promotion) => (
          <Challenge key={promotion.id} promotion={promotion} />
        ))}
        {promotions.length === 0 && (
          <View style={themed(`${empty},container`, styles.empty)}>
            <Text style={themed(`${empty},text`, styles.emptyText)}>{noChallenges}</Text>
          </View>
        )}
      </ScrollView>
    </View>
  );
}

/**
 * `screen` keeps clear of the status bar with its padding, which is why `header` needs only its
 * own 56. The page's bottom padding lets the last card scroll clear of the home bar.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, paddingTop: statusBarHeight, backgroundColor: colours.ground },
  header: { height: 56, borderBottomWidth: 0 },
  title: { fontSize: 22, textTransform: 'uppercase' },
  page: { ...column, paddingBottom: homeBarHeight },
  introduction: { flexDirection: 'row', alignItems: 'center', gap: space.large, margin: space.large },
  text: { ...type.detail, flex: 1 },
  help: { ...type.detail, marginHorizontal: space.large, marginBottom: space.wide },
  empty: { padding: space.huge },
  emptyText: { ...type.body, fontFamily: fonts.bold, textAlign: 'center', textTransform: 'uppercase', opacity: 0.6 },
});
