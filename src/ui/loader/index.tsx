import React from 'react';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { AppState } from '@/core/state/app-state';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { fadeTime, LoadingScreen, unseenTime } from './loading-screen';

export { LoadingRing, type LoadingRingProps } from './loading-ring';
export { LoadingScreen };

const connector = connect((state: AppState) => ({ loader: state.loader }));

type State = {
  phase: 'shown' | 'fading' | 'hidden';
  /** How long it had been coming when it began to go, in milliseconds. */
  came: number;
};

/** The app's one loader over everything. It follows the store's `loader`. */
class LoaderView extends React.Component<ConnectedProps<typeof connector>, State> {
  state: State = { phase: this.props.loader.show ? 'shown' : 'hidden', came: fadeTime };
  private life = new Lifetime();
  private shownAt = Date.now();

  componentDidUpdate(before: ConnectedProps<typeof connector>) {
    if (before.loader !== this.props.loader) this.follow();
  }

  componentWillUnmount() {
    this.life.end();
  }

  /** What changes during a fade counts once it has ended. */
  private follow = () => {
    const { show } = this.props.loader;
    if (this.state.phase === 'hidden' && show) {
      this.shownAt = Date.now();
      this.setState({ phase: 'shown' });
    }
    if (this.state.phase === 'shown' && !show) {
      const came = Math.min(Math.max(Date.now() - this.shownAt - unseenTime, 0), fadeTime);
      this.setState({ phase: 'fading', came });
      this.life.after(came, () => this.setState({ phase: 'hidden' }, this.follow));
    }
  };

  render() {
    const { phase, came } = this.state;
    if (phase === 'hidden') return null;
    const { transparent } = this.props.loader;
    return <LoadingScreen overAll fading={phase === 'fading'} came={came} transparent={transparent} />;
  }
}

export const Loader = connector(LoaderView);
