import React from 'react';
import { StyleSheet, View } from 'react-native';
import type { SceneKey } from '@/core/navigation/scenes';
import { InactivityWatch, noteTouch } from '@/core/session/kiosk-inactivity';
import { AlertModal } from '@/ui/sheet';

type KioskWatchProps = {
  scene: SceneKey;
  inactivityTimer: number;
  forceTimeOutTimer: number;
  children: React.ReactNode;
};

/** Sees every touch, and keeps none for itself. */
const seeTouch = () => {
  noteTouch();
  return false;
};

/** A screen of the kiosk that asks a customer who has stopped touching it, and gives the order up without an answer. */
export class KioskWatch extends React.Component<KioskWatchProps, { secondsLeft: number | null }> {
  state = { secondsLeft: null };

  private watch = new InactivityWatch({
    scene: this.props.scene,
    inactivityTimer: this.props.inactivityTimer,
    forceTimeOutTimer: this.props.forceTimeOutTimer,
    onQuestion: (secondsLeft) => this.setState({ secondsLeft }),
  });

  componentDidMount() {
    this.watch.begin();
  }

  componentWillUnmount() {
    this.watch.end();
  }

  render() {
    const { secondsLeft } = this.state;
    return (
      <View style={styles.screen} onStartShouldSetResponderCapture={seeTouch}>
        {this.props.children}
        {secondsLeft !== null && (
          <AlertModal
            title="Still Thinking?"
            body={`Returning home in ${secondsLeft} seconds.`}
            primaryButtonText="Yes"
            showCancelButton
            cancelButtonText="Start again"
            halfWidth
            onConfirmAction={this.watch.stay}
            onClose={this.watch.stay}
            onCancel={this.watch.giveUp}
          />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
