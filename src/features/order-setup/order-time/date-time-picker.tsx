import { useMemo, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import type { Outlook } from '@/core/checkout/time/outlook';
import { themed } from '@/core/theme';
import { clockText, type Moment, readClockText } from '@/core/time/site-time';
import type { OrderTimeSlot } from '@/core/time/slot-grid';
import { colours, radius, space, touchSize, type } from '@/ui/look';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { type Picked, readableDate } from './schedule';
import { ContentList } from './scrolling';

type Props = { picked: Picked; outlook: Outlook; onPick: (at: Moment) => void; onChangeDate: () => void };

const columns = 3;
const rowHeight = 50;

/** A date, and its times to choose from. */
export function DateTimePicker({ picked: { date, at }, outlook, onPick, onChangeDate }: Props) {
  const slots = useMemo(() => (date ? outlook.slotsOn(date) : []), [date, outlook]);
  return (
    <View style={themed('order_time_modal,time_list,container', styles.box)}>
      <View style={themed('order_time_modal,selected_date,container', styles.bar)}>
        <Text style={themed('order_time_modal,selected_date,text', styles.date)}>{date && readableDate(date)}</Text>
        <Touchable
          onPress={onChangeDate}
          hitSlop={space.small}
          style={themed('order_time_modal,selected_date,change_button,container', styles.change)}
        >
          <Text style={themed('order_time_modal,selected_date,change_button,text', styles.time)}>Change Date</Text>
        </Touchable>
      </View>
      {date && slots.length > 0 ? (
        <Grid
          slots={slots}
          chosen={at && clockText(at)}
          onChoose={(time) => onPick(readClockText(date, time, outlook.site.timezone))}
        />
      ) : (
        <Text style={styles.none}>There are currently no available order times for the selected date.</Text>
      )}
    </View>
  );
}

type GridProps = { slots: OrderTimeSlot[]; chosen: string | null; onChoose: (time: string) => void };

function Grid({ slots, chosen, onChoose }: GridProps) {
  const list = useRef<ScrollView>(null);
  const showChosen = () => {
    const row = Math.floor(slots.findIndex(({ time }) => time === chosen) / columns);
    list.current?.scrollTo({ y: Math.max(row, 0) * rowHeight, animated: false });
  };
  return (
    <ContentList ref={list} onContentSizeChange={showChosen} style={styles.list}>
      <View role="radiogroup" aria-label="Order times" style={styles.grid}>
        {slots.map(({ id, time, sectionBreak, horizontalRule }) => (
          <View key={id} style={styles.cell}>
            {horizontalRule && <View style={styles.rule} />}
            {!sectionBreak && <Slot time={time} selected={time === chosen} onPress={() => onChoose(time)} />}
          </View>
        ))}
      </View>
    </ContentList>
  );
}

const Slot = ({ time, selected, onPress }: { time: string; selected: boolean; onPress: () => void }) => (
  <Touchable
    role="radio"
    state={{ checked: selected }}
    onPress={onPress}
    style={
      selected
        ? themed('order_time_modal,time_list,time,container_selected', styles.selectedPill)
        : themed('order_time_modal,time_list,time,container', styles.pill)
    }
  >
    <Text
      style={
        selected
          ? themed('order_time_modal,time_list,time,text_selected', styles.selectedTime)
          : themed('order_time_modal,time_list,time,text', styles.time)
      }
    >
      {time}
    </Text>
  </Touchable>
);

const pill = { height: touchSize, alignItems: 'center', justifyContent: 'center', borderRadius: radius.round } as const;

const styles = StyleSheet.create({
  box: { flexShrink: 1, borderWidth: 1, borderColor: colours.line, borderRadius: radius.large, overflow: 'hidden' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    padding: space.medium,
    borderBottomWidth: 1,
    borderColor: colours.line,
  },
  date: { ...type.label, flex: 1 },
  change: { ...pill, height: 32, paddingHorizontal: space.medium, backgroundColor: colours.tint },
  none: { ...type.detail, padding: space.huge, textAlign: 'center' },
  list: { maxHeight: 295 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: space.small },
  cell: { width: '33.33%', height: rowHeight, justifyContent: 'center', paddingHorizontal: 3 },
  // Phones dash only a border that runs all the way round.
  rule: { marginHorizontal: -3, borderWidth: 0.5, borderStyle: 'dashed', borderColor: colours.line },
  pill: { ...pill, backgroundColor: colours.tint },
  selectedPill: { ...pill, backgroundColor: colours.ink },
  time: type.label,
  selectedTime: { ...type.label, fontFamily: type.title.fontFamily, color: colours.paper },
});
