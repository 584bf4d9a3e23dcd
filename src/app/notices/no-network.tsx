import React from 'react';
import { Lifetime } from '@/core/lifetime/lifetime';
import { mayRestart } from '@/core/lifetime/under-way';
import { navigation } from '@/core/navigation';
import { network } from '@/platform/network';
import { NoConnection } from './no-connection';

/** An order that was just sent may have arrived without its reply: only the same screen sends it as the same order. */
const keepsOrder = () => navigation.isOpen('checkout') || navigation.isOpen('orderHistory');

function retry() {
  network.refresh();
  if (mayRestart() && !keepsOrder()) navigation.restart();
}

/** Covers the app for as long as the device isn't connected. */
export class NoNetwork extends React.Component<object, { showError: boolean }> {
  state = { showError: false };
  private life = new Lifetime();

  componentDidMount() {
    this.life.add(network.subscribe(({ connected }) => this.setState({ showError: connected !== true })));
  }

  componentWillUnmount() {
    this.life.end();
  }

  render() {
    return this.state.showError && <NoConnection onRetry={retry} />;
  }
}
