/*
 * Shows the loyalty levels as cards to page through, with the name, description and benefits of
 * the one in view. Two values drive the screen: the page in the state picks the words, the
 * benefits and the selected dot, while the animated position blends the colours between
 * neighbouring cards. The pager is handed both, and a settled page comes back through the same
 * method that a tapped dot calls. The list of levels is read from the store once, whereas the user
 * stays connected, so a change of user can move the mark of the customer's own level.
 */
import React from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';
import { statusOf } from '@/core/model/customer';
import type { StatusLevel } from '@/core/model/loyalty';
import type { SceneProps } from '@/core/navigation/scenes';
import type { AppState } from '@/core/state/app-state';
import { store } from '@/core/state/store';
import { configured, themed, themeImage } from '@/core/theme';
import { Icon } from '@/ui/icon';
import { colours, column, radius, space, type } from '@/ui/look';
import { Pager } from '@/ui/pager';
import { Picture } from '@/ui/picture';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { homeBarHeight, isNotchedPhone } from '@/ui/screen-edges';
import { Text } from '@/ui/text';
import { Touchable } from '@/ui/touchable';
import { Benefits } from './benefits';
import { colourPoints } from './level-colours';
import { StatusCard } from './status-card';

const connector = connect(({ user }: AppState) => ({ user }));

type Props = ConnectedProps<typeof connector> & SceneProps<'statusLevels'>;

/**
 * Animated values work only in components that are wrapped for them; a plain Text or Icon could
 * not take the blended colour.
 */
const BlendedText = Animated.createAnimatedComponent(Text);
const BlendedIcon = Animated.createAnimatedComponent(Icon);

/** The levels side by side, in colours that blend from one to the next, and the benefits of the one in view. */
class StatusLevelsScreen extends React.Component<Props, { page: number }> {
  /** As they were when it opened. */
  private levels = store.getState().statuses;
  /**
   * Opens on the customer's own level. Where none matches, findIndex gives -1, which is raised to
   * 0, the first card. The fields depend on their order: this one needs the levels, the position
   * needs the page, and the blends need both levels and position.
   */
  state = {
    page: Math.max(
      0,
      this.levels.findIndex((level) => this.isOwn(level)),
    ),
  };
  /**
   * Starts at the opening page, so the first colours are already those of the card in view and
   * don't blend over from the first card.
   */
  private position = new Animated.Value(this.state.page);
  private blends = {
    background: this.blend('background', '#000000'),
    text: this.blend('text', colours.paper),
    button: this.blend('button', 'transparent'),
    buttonBorder: this.blend('buttonBorder', colours.paper),
  };

  /**
   * Turns one of the theme's colour lists into a colour that follows the position. With three
   * cards there are four colours, at the positions 0, 1, 2 and 3; at 0.5 the result is half way
   * between the first two. Beyond the ends the outermost colour holds.
   */
  private blend(list: string, otherwise: string) {
    // Counts as one card even without levels: that makes two points, the fewest an interpolation
    // accepts.
    const cards = Math.max(this.levels.length, 1);
    const outputRange = colourPoints(configured(`status_levels,${list}`, []), cards, otherwise);
    return this.position.interpolate({ inputRange: outputRange.map((_, at) => at), outputRange, extrapolate: 'clamp' });
  }

  private isOwn(level: StatusLevel) {
    return level.id === statusOf(this.props.user);
  }

  /**
   * Undefined when there are no levels at all. The render then leaves out the pager, the details
   * and the panel, but keeps the heading and the close button.
   */
  private get focussedStatus(): StatusLevel | undefined {
    return this.levels[this.state.page];
  }

  /** A style with the theme's, and with that of the level in view. */
  private look<Style extends object>(part: string, own?: Style) {
    // For the part "indicator" and a level with the id 3 the paths are "status_levels,indicator"
    // and "status_levels,indicator_3". Without a user the general path stands alone.
    const path = `status_levels,${part}`;
    const level = this.props.user && this.focussedStatus;
    return themed(level ? [path, `${path}_${level.id}`] : path, own);
  }

  /**
   * An arrow function, because the pager gets it as a bare callback and it must keep its instance.
   */
  private show = (page: number) => this.setState({ page });

  /**
   * The look is that of the level in view, not of the level the dot stands for, so the whole row
   * of dots changes its style together when the page does.
   */
  private renderDot = ({ id, name }: StatusLevel, page: number) => {
    const selected = page === this.state.page;
    return (
      <Touchable
        key={id}
        role="tab"
        label={name}
        state={{ selected }}
        onPress={() => this.show(page)}
        style={styles.reach}
      >
        <View
          style={[this.look('indicator', styles.dot), selected && this.look('indicator_selected', styles.chosen)]}
        />
      </Touchable>
    );
  };

  /**
   * The customer goes along only with their own level. What is false or null otherwise becomes
   * undefined, which StatusCard takes as a card without a member.
   */
  private renderStatusCard = (level: StatusLevel) => (
    <View key={level.id} style={styles.card}>
      <StatusCard level={level} member={(this.isOwn(level) && this.props.user) || undefined} />
    </View>
  );

  render() {
    const { levels, focussedStatus: level } = this;
    const { background, text: color, button, buttonBorder } = this.blends;
    const picture = themeImage('welcome_background');

    // Later siblings lie over earlier ones: the blended background comes first, the scrolling
    // content over it, and the close button last, so that it stays within reach while the page
    // scrolls.
    return (
      <View style={themed('rewards_hub,container', styles.screen)}>
        <Animated.View style={[this.look('background,container', styles.fill), { backgroundColor: background }]}>
          {picture && <Picture source={picture} style={themed('status_levels,background,image', styles.picture)} />}
        </Animated.View>

        <ScrollView bounces={false} showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
          <View style={themed('status_levels,header,container', styles.header)}>
            <BlendedText role="heading" style={[this.look('header,text', type.heading), { color }]}>
              Status levels
            </BlendedText>
          </View>
          {level && (
            <>
              <View>
                <Pager page={this.state.page} position={this.position} onSettle={this.show}>
                  {levels.map(this.renderStatusCard)}
                </Pager>
                <View role="tablist" style={styles.dots}>
                  {levels.map(this.renderDot)}
                </View>
              </View>
              <View aria-live="polite" style={styles.details}>
                <BlendedText style={[this.look('details,title_text', styles.name), { color }]}>
                  {level.name}
                </BlendedText>
                <BlendedText style={[this.look('details,body_text', styles.description), { color }]}>
                  {this.isOwn(level) ? 'Your current status' : level.description}
                </BlendedText>
              </View>
              <View style={styles.panel}>
                <View style={column}>
                  <Benefits level={level} isOwn={this.isOwn(level)} />
                </View>
              </View>
            </>
          )}
        </ScrollView>

        <Touchable label="Close" hitSlop={20} onPress={() => this.props.close()} style={styles.close}>
          <Animated.View
            style={[
              this.look('back_button,container', styles.circle),
              { backgroundColor: button, borderColor: buttonBorder },
            ]}
          >
            <BlendedIcon name="times" size={18} style={[this.look('back_button,icon'), { color }]} />
          </Animated.View>
        </Touchable>
      </View>
    );
  }
}

export const StatusLevels = connector(StatusLevelsScreen);

/**
 * Shared by the header and the close button, so that both move down together on a notched phone.
 */
const top = isNotchedPhone ? 60 : 35;

/**
 * The dots lie over the bottom of the pager, and their height of 44 matches the padding below each
 * card. Change one with the other, or the dots run into the card.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#000000' },
  fill: { ...StyleSheet.absoluteFill },
  picture: { width: '100%', height: '100%' },
  page: { flexGrow: 1 },
  header: { marginTop: top + space.tiny, alignItems: 'center' },
  // The pager cuts off what reaches beyond it: here the hat and the shadow.
  card: { paddingHorizontal: 25, paddingTop: space.wide, paddingBottom: 44 },
  dots: { position: 'absolute', bottom: 0, alignSelf: 'center', flexDirection: 'row' },
  reach: { height: 44, justifyContent: 'center', paddingHorizontal: space.tiny },
  dot: { width: 8, height: 8, borderRadius: 4, borderWidth: 1, borderColor: 'rgba(255,255,255,0.15)' },
  chosen: { borderColor: '#F2BB44', backgroundColor: '#F2BB44' },
  details: { width: 250, minHeight: 84, alignSelf: 'center', gap: space.hair },
  name: { ...type.heading, textAlign: 'center' },
  description: { ...type.detail, textAlign: 'center', opacity: 0.5 },
  panel: {
    flexGrow: 1,
    paddingTop: space.small,
    paddingBottom: space.large + homeBarHeight,
    backgroundColor: colours.ground,
  },
  close: { position: 'absolute', top, left: 25 },
  circle: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: radius.round,
  },
});
