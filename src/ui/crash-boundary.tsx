import React from 'react';
import { exceptionHandler } from '@/core/crashes/exception-handler';

type Props = {
  /** The app can't go on without what is inside: it starts again. */
  fatal?: boolean;
  /** Takes the place of what has crashed. */
  fallback?: React.ReactNode;
  children: React.ReactNode;
};

/** Keeps a crash while drawing to the part of the app in which it happens. */
export class CrashBoundary extends React.Component<Props, { crashed: boolean }> {
  static getDerivedStateFromError = () => ({ crashed: true });
  state = { crashed: false };

  componentDidCatch(error: unknown) {
    void exceptionHandler(error, this.props.fatal ?? false);
  }

  /** What crashed out of sight is drawn again when it is needed. */
  componentDidUpdate({ fatal }: Props) {
    if (this.state.crashed && this.props.fatal && !fatal) this.setState({ crashed: false });
  }

  render() {
    return this.state.crashed ? this.props.fallback : this.props.children;
  }
}
