import React from 'react';
import { type ConnectedProps, connect } from 'react-redux';
import { Lifetime } from '@/core/lifetime/lifetime';
import type { AppState } from '@/core/state/app-state';
import { fadeTime, LoadingScreen } from './loading-screen';

export { LoadingRing, type LoadingRingProps } from './loading-ring';
export { LoadingScreen };

const connector = connect((state: AppState) => ({ loader: state.loader, theme: state.theme }));

type State = { phase: 'shown' | 'fading' | 'hidden' };

/** The app's one loader over everything. It follows the store's `loader`. */
class LoaderView extends React.Component<ConnectedProps<typeof connector>, State> {
  state: State = { phase: this.props.loader.show ? 'shown' : 'hidden' };
  private life = new Lifetime();

  componentDidUpdate(before: ConnectedProps<typeof connector>) {
    if (before.loader !== this.props.loader) this.follow();
  }

  componentWillUnmount() {
    this.life.end();
  }

  /** What changes during a fade counts once it has ended. */
  private follow = () => {
    const { show } = this.props.loader;
    if (this.state.phase === 'hidden' && show) this.setState({ phase: 'shown' });
    if (this.state.phase === 'shown' && !show) {
      this.setState({ phase: 'fading' });
      this.life.after(fadeTime, () => this.setState({ phase: 'hidden' }, this.follow));
    }
  };

  render() {
    const { phase } = this.state;
    if (phase === 'hidden') return null;
    return <LoadingScreen overAll fading={phase === 'fading'} transparent={this.props.loader.transparent} />;
  }
}

export const Loader = connector(LoaderView);
