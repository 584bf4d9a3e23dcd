import React from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { asapOnOffer } from '@/core/checkout/time/change-time';
import { outlook } from '@/core/checkout/time/outlook';
import { isPickup } from '@/core/model/order-type';
import type { SceneProps } from '@/core/navigation/scenes';
import { themed } from '@/core/theme';
import type { OrderTime } from '@/core/time/order-time';
import { siteTime } from '@/core/time/site-time';
import { WhileArriving } from '@/ui/arriving';
import { OnBack } from '@/ui/back';
import { column, space, type } from '@/ui/look';
import { useLowWindow } from '@/ui/low-window';
import { easeNextLayout } from '@/ui/motion/layout';
import { AlertModal, Sheet, type SheetHandle } from '@/ui/sheet';
import { Text } from '@/ui/text';
import { AsapSwitch } from './asap-switch';
import { Calendar } from './calendar';
import { DateTimePicker } from './date-time-picker';
import { asapNote, firstPick, lastDate, type Picked, pickOn } from './schedule';
import { Content } from './scrolling';

type Props = SceneProps<'orderTime'>;

type State = Picked & {
  type: OrderTime['type'];
  calendarOpen: boolean;
  /** The day that was tapped in the calendar. */
  tapped: string | null;
  notice?: string;
};

const outlookOf = ({ context }: Props) =>
  outlook(context, isPickup(context.orderType) ? 'pickup' : 'delivery', siteTime(context.now, context.site.timezone));

/** Asks when the order is to be made: as soon as possible, or at a date and time. Only saving answers. */
export class OrderTimeModal extends React.Component<Props, State> {
  private sheet = React.createRef<SheetHandle>();
  private outlook = outlookOf(this.props);

  private choice = ({ type, at }: Pick<OrderTime, 'type' | 'at'>): State => ({
    type,
    calendarOpen: false,
    tapped: null,
    ...(type === 'custom' ? firstPick(at, this.outlook) : { date: null, at }),
  });

  state = this.choice(this.props.time);

  private switchTo = (later: boolean) => {
    const type = later ? 'custom' : 'asap';
    if (type === this.state.type) return;
    easeNextLayout();
    this.setState(this.choice({ type, at: this.state.at }));
  };

  private selectDate = () => {
    const { tapped } = this.state;
    if (tapped) this.setState(pickOn(tapped, this.outlook));
    this.setState({ calendarOpen: false, tapped: null });
  };

  private save = () => {
    const { type, at } = this.state;
    this.sheet.current?.close(() => this.props.close({ type, at }));
  };

  render() {
    const { calendarOpen, tapped, date, at, notice } = this.state;
    const later = this.state.type === 'custom';
    const asap = asapOnOffer(this.props.time, this.props.context);
    const note = asapNote(asap, this.outlook);
    return (
      <>
        <Sheet ref={this.sheet} onClosed={this.props.close} maxHeight={0.9}>
          <Content>
            <Heading />
            <View style={styles.choice}>
              {!asap.asapOffline && <AsapSwitch later={later} onChange={this.switchTo} />}
              {later && !calendarOpen && (
                <DateTimePicker
                  picked={{ date, at }}
                  outlook={this.outlook}
                  onPick={(at) => this.setState({ at })}
                  onChangeDate={() => this.setState({ calendarOpen: true })}
                />
              )}
              {note && !calendarOpen && <Text style={styles.note}>{note}</Text>}
            </View>
            {calendarOpen && (
              <Calendar
                marked={tapped ?? date}
                last={lastDate(this.outlook)}
                onTap={(tapped) => this.setState({ tapped })}
              />
            )}
          </Content>
          {calendarOpen ? (
            <Sheet.Action title="Select date" disabled={!date} onPress={this.selectDate} />
          ) : (
            // The second tap on "Select date" would save a time that nobody has seen yet.
            <View>
              <Sheet.Action
                title="Save order time"
                textStyle={themed('order_time_modal,save_button,text')}
                disabled={later && !at}
                onPress={this.save}
              />
              <WhileArriving />
            </View>
          )}
        </Sheet>
        {later && Platform.OS === 'android' && <OnBack leave={() => false} />}
        {notice && <AlertModal title="Notice" body={notice} onClose={() => this.setState({ notice: undefined })} />}
      </>
    );
  }
}

/** In a low window the times need its room. */
function Heading() {
  const isLow = useLowWindow();
  return (
    <>
      <Sheet.Title style={[themed('order_time_modal,title_text', styles.title), isLow && styles.lowTitle]}>
        Order Time
      </Sheet.Title>
      {!isLow && (
        <Sheet.Message style={themed('order_time_modal,description_text', styles.description)}>
          Choose your order time below
        </Sheet.Message>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  title: type.title,
  lowTitle: { marginTop: space.large, marginBottom: space.medium },
  description: { ...type.body, marginTop: space.small, marginBottom: space.wide },
  choice: { ...column, flexShrink: 1, gap: space.large, paddingHorizontal: space.wide, marginBottom: space.small },
  note: { ...type.detail, textAlign: 'center' },
});
