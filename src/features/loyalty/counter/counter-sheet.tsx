import React from 'react';
import { StyleSheet, View } from 'react-native';
import { Lifetime } from '@/core/lifetime/lifetime';
import { CounterVisit, type Done, type Errand, type VisitEvent } from '@/core/loyalty/counter-visit';
import { navigation } from '@/core/navigation';
import { inKiosk } from '@/core/state/in-kiosk';
import { themed } from '@/core/theme';
import { LoyaltySheet, Slot, sheetTexts } from '@/features/loyalty/loyalty-sheet';
import { haptic } from '@/ui/haptic';
import { LoadingRing } from '@/ui/loader/loading-ring';
import { space } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { easeNextLayout } from '@/ui/motion/layout';
import { homeBarHeight } from '@/ui/screen-edges';
import { Sheet, type SheetHandle } from '@/ui/sheet';
import { SuccessAnimation } from '@/ui/success-animation';
import { rowRoom, SiteRow } from './rows';

type Props<Result extends Done> = {
  errand: Errand<Result>;
  title: string;
  message: string;
  /** The theme's name for its texts and rows. */
  look?: string;
  maxHeight?: number;
  /** In place of the loading ring, while the customer is checked in. */
  whileReady?: React.ReactNode;
  /** The rows above the site's. */
  children: React.ReactNode;
  /** Milliseconds for which it shows that the staff have served the customer. */
  lingers: number;
  /** Whether it then slides away, or is gone at once. */
  slidesAway?: boolean;
  /** Called once; with the result where the staff had served the customer, whoever closed it. */
  onGone: (result?: Result) => void;
};

/** Milliseconds after which the tick stands, and is felt. */
const tickTime = 600;

/** Checks the customer in, and waits with them for the staff. */
export class CounterSheet<Result extends Done> extends React.Component<Props<Result>> {
  private life = new Lifetime();
  private sheet = React.createRef<SheetHandle>();
  private visit = new CounterVisit(this.props.errand, (event) => this.hear(event));

  componentDidMount() {
    this.life.add(() => this.visit.end());
    void this.visit.begin();
  }

  componentWillUnmount() {
    this.life.end();
  }

  private hear(event: VisitEvent) {
    if (event === 'deserted') return this.leave();
    if (event === 'checked-in') haptic('notificationSuccess');
    if (event === 'served') {
      this.life.after(tickTime, () => haptic('notificationSuccess'));
      this.life.after(this.props.lingers, this.props.slidesAway ? () => this.sheet.current?.close() : this.goOn);
    }
    easeNextLayout();
    this.forceUpdate();
  }

  private leave(result?: Result) {
    if (this.life.ended) return;
    this.life.end();
    this.props.onGone(result);
  }

  private goOn = () => this.leave(this.visit.result);

  private changeSite = async () => {
    const site = await navigation.ask('siteSelector', { asList: true }, this.life);
    if (site && !this.visit.result) this.visit.moveTo(site);
  };

  render() {
    const { title, message, look, maxHeight, whileReady, children } = this.props;
    const { site, result } = this.visit;
    const text = (name: string) => (look ? [`content_modal,${name}`, `${look},${name}`] : []);
    // The sheet is as high while it waits as it will be.
    const minHeight = textRoom + (React.Children.toArray(children).length + 1) * rowRoom;

    return (
      <LoyaltySheet ref={this.sheet} label={title} maxHeight={maxHeight} onClosed={this.goOn}>
        <Slot size={110}>{result ? <SuccessAnimation /> : (site !== null && whileReady) || <LoadingRing />}</Slot>
        <View aria-live="polite" style={[styles.content, { minHeight }]}>
          {site !== null && (
            <Motion movement="fadeIn">
              <Sheet.Title style={themed(text('title_text'), sheetTexts.title)}>{title}</Sheet.Title>
              <Sheet.Message style={themed(text('body_text'), sheetTexts.body)}>{message}</Sheet.Message>
              {children}
              <SiteRow look={look} siteId={site} onPress={inKiosk() ? undefined : this.changeSite} />
            </Motion>
          )}
        </View>
      </LoyaltySheet>
    );
  }
}

/** The height of the title and two lines, with their margins. */
const textRoom = 132;

const styles = StyleSheet.create({ content: { marginBottom: space.large + homeBarHeight } });
