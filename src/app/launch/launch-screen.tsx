import React from 'react';
import { StyleSheet, View } from 'react-native';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { SignedInCustomer } from '@/core/model/customer';
import { findById, type Id } from '@/core/model/id';
import type { AppState } from '@/core/state/app-state';
import { configured, isTruthy, themed } from '@/core/theme';
import { loadedLater } from '@/ui/loaded-later';
import { colours } from '@/ui/look';
import { Motion } from '@/ui/motion';
import { type ConnectedProps, connect } from '@/ui/redraw';

/** The cover stands from the first frame on; only a brand with a launch loads what moves on it. */
const LaunchAnimation = loadedLater(async () => (await import('./launch-animation')).LaunchAnimation);

/** Between the loader's first hiding and the launch. */
const wait = 2000;
/** The launch runs for 1.2 seconds. Past this it has come to nothing, and the app must not stay covered. */
const longest = 2500;

const connector = connect((state: AppState) => ({ loading: state.loader.show, user: state.user }));
type Props = ConnectedProps<typeof connector>;

type State = {
  /** The key of the colour: that of the customer's status level, or the last one known. */
  status: string;
  playing: boolean;
  launchFinished: boolean;
};

type LaunchKey = { id: Id; key: string };

const animationKey = (user: SignedInCustomer) => {
  const level = user ? user.status_id : null;
  return level ? findById(configured<LaunchKey[]>('launch_screens,keys', []), level)?.key : undefined;
};

/** Covers the app from its start until the launch has played, once in a run, where the brand wants that. */
class LaunchScreenView extends React.Component<Props, State> {
  // An app that is in view already isn't covered any more.
  state: State = { status: 'red', playing: false, launchFinished: !this.props.loading };
  private life = new Lifetime();
  private launchPlayed = false;

  static getDerivedStateFromProps({ user }: Props, { status, playing }: State) {
    return playing ? null : { status: animationKey(user) ?? status };
  }

  /** The animation runs undisturbed by what else changes in the store. */
  shouldComponentUpdate({ loading, user }: Props, { playing, launchFinished }: State) {
    return (
      (this.props.loading && !loading) ||
      JSON.stringify(user) !== JSON.stringify(this.props.user) ||
      playing !== this.state.playing ||
      launchFinished !== this.state.launchFinished
    );
  }

  componentDidUpdate(before: Props) {
    if (this.launchPlayed || !before.loading || this.props.loading) return;
    this.launchPlayed = true;
    if (!this.isDrawn()) return this.finish();
    this.life.after(wait, () => this.setState({ playing: true }));
    this.life.after(wait + longest, this.finish);
  }

  componentWillUnmount() {
    this.life.end();
  }

  private finish = () => this.setState({ launchFinished: true });

  private isDrawn = () => !this.state.launchFinished && isTruthy('custom_loading_animation');

  render() {
    if (!this.isDrawn()) return null;
    const { status, playing } = this.state;
    return (
      <View style={styles.cover}>
        {/* The launch is opaque for its first half second: the app never flashes up between the two. */}
        <Motion
          movement="fadeOut"
          duration={100}
          delay={200}
          playing={playing}
          style={themed('container_bg', styles.background)}
        />
        <LaunchAnimation status={status} playing={playing} onEnd={this.finish} />
      </View>
    );
  }
}

export const LaunchScreen = connector(LaunchScreenView);

const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    top: -5,
    bottom: -5,
    left: 0,
    right: 0,
    zIndex: 2225,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  background: { ...StyleSheet.absoluteFill, backgroundColor: colours.ground },
});
