import React from 'react';
import { StyleSheet, View } from 'react-native';
import { CrashBoundary } from '@/app/crashes/crash-boundary';
import { Live } from '@/core/lifetime/live';
import { connectRouter } from '@/core/navigation';
import { isLightbox } from '@/core/navigation/scenes';
import type { RouterProps } from './contract';
import { firstRoutes, type Route, routerOver } from './stack';

/** The open scenes, one over the other. The library that moves them on phones weighs more than the whole start. */
export class BrowserRouter extends React.Component<RouterProps> {
  private stack = new Live<{ routes: Route[] }>({ routes: firstRoutes() }, () => this.forceUpdate());

  componentDidMount() {
    connectRouter(
      routerOver({
        has: (key) => Object.hasOwn(this.props.scenes, key),
        read: () => this.stack.get().routes,
        write: (routes) => {
          this.stack.set({ routes });
          this.props.onStateChange();
        },
      }),
    );
  }

  componentWillUnmount() {
    connectRouter(null);
  }

  render() {
    const { routes } = this.stack.get();
    const lowestInView = routes.findLastIndex(({ name }) => !isLightbox(name));
    return routes.map(({ key, name, params }, index) => {
      const Screen = this.props.scenes[name];
      return (
        <View
          key={key}
          aria-hidden={index < routes.length - 1}
          style={[styles.scene, index < lowestInView && styles.covered]}
        >
          <CrashBoundary fatal>{Screen && <Screen {...params} />}</CrashBoundary>
        </View>
      );
    });
  }
}

const styles = StyleSheet.create({ scene: { ...StyleSheet.absoluteFill }, covered: { display: 'none' } });
