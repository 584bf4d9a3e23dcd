/*
 * Draws a track with a dot for each status in the store, a fill that runs to the given status, and
 * a text with the days left in the month by the device's clock. The order of the statuses in the
 * store decides how far the fill reaches. Nothing is kept between renders.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { Id } from '@/core/model/id';
import type { AppState } from '@/core/state/app-state';
import { themed } from '@/core/theme';
import { deviceTime } from '@/core/time/site-time';
import { colours, radius, space, type } from '@/ui/look';
import { Text } from '@/ui/text';

/** The levels as dots on a track, which is filled up to the customer's own. */
export function TierBar({ statusId }: { statusId?: Id }) {
  const statuses = useSelector((state: AppState) => state.statuses);
  // The index of -1 for an unknown or missing status becomes 0; otherwise this is the status's
  // place, counted from 1.
  const reached = statuses.findIndex(({ id }) => id === statusId) + 1;
  // With four statuses the dots' centres lie at 20, 40, 60 and 80 percent, and the 1.4 carries the
  // fill past the centre. The second status gives 41.4; a fifth would give 101.4 and is held at
  // 100. Zero stays zero, so the track is empty without a status.
  const percent = reached && Math.min(reached * 20 + 1.4, 100);
  const today = deviceTime();
  // Today isn't counted: the 30th of a month with 31 days gives 1.
  const days = today.daysInMonth() - today.date();
  return (
    <View>
      <View style={styles.track}>
        <View style={[themed('club_tab,tier_bar,fill', styles.fill), { width: `${percent}%` }]} />
        <View style={styles.end} />
        {statuses.map(({ id, name }) => (
          <View key={id} style={styles.dot}>
            <View style={styles.sign}>
              {id === statusId && <Text style={styles.name}>You're in</Text>}
              <Text style={[styles.name, id !== statusId && styles.faded]}>{name}</Text>
            </View>
          </View>
        ))}
        <View style={styles.end} />
      </View>
      <Text style={styles.days}>{`${days} day${days > 1 ? 's' : ''} left in this month to tier up`}</Text>
    </View>
  );
}

/**
 * The fill is placed absolutely, so that only the dots and the two end pieces share out the
 * track's width. Those ends keep the first and last dot off the edges.
 */
const styles = StyleSheet.create({
  track: {
    height: 10,
    marginTop: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderRadius: radius.round,
    backgroundColor: '#cdcdcd',
  },
  fill: { position: 'absolute', left: 0, height: 10, borderRadius: radius.round, backgroundColor: 'red' },
  end: { width: 4 },
  dot: { width: 8, height: 8, borderRadius: radius.round, backgroundColor: colours.paper },
  sign: { position: 'absolute', bottom: 14, left: -25, width: 50 },
  name: { ...type.caption, textAlign: 'center', color: '#000000' },
  faded: { opacity: 0.5 },
  days: { ...type.caption, marginTop: space.small },
});
