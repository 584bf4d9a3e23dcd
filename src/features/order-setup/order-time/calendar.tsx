import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { configured, themed } from '@/core/theme';
import { calendarDate, deviceTime, type Moment, siteTime } from '@/core/time/site-time';
import { fonts } from '@/ui/fonts';
import { Icon } from '@/ui/icon';
import { colours, column, radius, space, touchSize, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { readableDate } from './schedule';
import { ContentList } from './scrolling';

/** Dates are "YYYY-MM-DD". */
type Props = {
  marked: string | null;
  /** The last day to choose, if there is one. */
  last: string | undefined;
  onTap: (date: string) => void;
};

const weekdays = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];

const look = (key: string, usual: string) => configured(`checkout,calendar,theme,${key}`, '') || usual;

/** Six weeks from a Sunday, whatever the month, so that the arrows stay under the thumb. */
const sixWeeks = (month: Moment) => Array.from({ length: 42 }, (_, day) => month.clone().day(day));

/** A month to choose a day from. */
export function Calendar({ marked, last, onTap }: Props) {
  const today = calendarDate(deviceTime());
  const [month, setMonth] = useState(() => siteTime(marked ?? today, 'UTC').startOf('month'));

  const arrow = (label: string, icon: string, months: number) => (
    <Touchable label={label} onPress={() => setMonth(month.clone().add(months, 'months'))} style={styles.round}>
      <Icon name={icon} size={22} color={look('arrowColor', '#000000')} />
    </Touchable>
  );
  const day = (at: Moment) => {
    const date = calendarDate(at);
    const isOffered = date >= today && (!last || date <= last);
    return (
      <View key={date} style={styles.cell}>
        {at.month() === month.month() && (
          <Day
            date={date}
            isToday={date === today}
            isMarked={date === marked}
            onPress={isOffered ? () => onTap(date) : undefined}
          />
        )}
      </View>
    );
  };

  return (
    <ContentList contentContainerStyle={styles.calendar}>
      <View style={styles.header}>
        {arrow('Previous month', 'angle-left', -1)}
        <Text aria-live="polite" style={[styles.month, { fontFamily: look('textMonthFontFamily', fonts.bold) }]}>
          {month.format('MMMM YYYY')}
        </Text>
        {arrow('Next month', 'angle-right', 1)}
      </View>
      <View aria-hidden style={styles.days}>
        {weekdays.map((name) => (
          <Text key={name} style={[styles.weekday, { fontFamily: look('textDayHeaderFontFamily', fonts.regular) }]}>
            {name}
          </Text>
        ))}
      </View>
      <View role="radiogroup" aria-label="Dates" style={styles.days}>
        {sixWeeks(month).map(day)}
      </View>
    </ContentList>
  );
}

type DayProps = { date: string; isToday: boolean; isMarked: boolean; onPress?: () => void };

const Day = ({ date, isToday, isMarked, onPress }: DayProps) => (
  <Touchable
    role="radio"
    label={readableDate(date)}
    state={{ checked: isMarked }}
    disabled={!onPress}
    onPress={onPress}
    style={[styles.round, isMarked && themed('order_time_modal,calendar,day_number,container_selected', styles.marked)]}
  >
    <Text
      style={[
        type.body,
        { fontFamily: look('textDayFontFamily', fonts.regular) },
        !onPress && styles.notOffered,
        isToday && { color: look('todayTextColor', '#000000') },
        isMarked && themed('order_time_modal,calendar,day_number,text_selected', styles.markedNumber),
      ]}
    >
      {Number(date.slice(-2))}
    </Text>
  </Touchable>
);

const seventh = '14.28%';

const styles = StyleSheet.create({
  calendar: { ...column, paddingHorizontal: space.large },
  header: { flexDirection: 'row', alignItems: 'center' },
  month: { ...type.heading, flex: 1, textAlign: 'center' },
  days: { flexDirection: 'row', flexWrap: 'wrap' },
  weekday: { ...type.caption, width: seventh, paddingVertical: space.small, textAlign: 'center' },
  cell: { width: seventh, height: touchSize, alignItems: 'center' },
  round: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  marked: { backgroundColor: colours.ink },
  markedNumber: { color: colours.paper },
  notOffered: { color: colours.inkFaint, opacity: 0.6 },
});
