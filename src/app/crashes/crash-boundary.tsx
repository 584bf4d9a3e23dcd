import React from 'react';
import { exceptionHandler } from './exception-handler';

type Props = {
  /** The app can't go on without what is inside. */
  fatal?: boolean;
  children: React.ReactNode;
};

/** Keeps a crash while drawing to the part of the app in which it happens. */
export class CrashBoundary extends React.Component<Props, { crashed: boolean }> {
  static getDerivedStateFromError = () => ({ crashed: true });
  state = { crashed: false };

  componentDidCatch(error: unknown) {
    void exceptionHandler(error, this.props.fatal ?? false);
  }

  render() {
    return this.state.crashed ? null : this.props.children;
  }
}
