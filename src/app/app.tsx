import React from 'react';
import { Provider } from 'react-redux';
import { api } from '@/core/backend';
import { followCategoryHours } from '@/core/catalogue/category-restrictions';
import { noteTouch, watchKiosk } from '@/core/kiosk/inactivity';
import { Lifetime } from '@/core/lifetime/lifetime';
import { watchStatus } from '@/core/loyalty/customer-status';
import { navigation } from '@/core/navigation';
import { layAskedSheets } from '@/core/navigation/asked-sheets';
import { opening } from '@/core/navigation/opening';
import { openScenes } from '@/core/navigation/routes';
import { inKiosk } from '@/core/state/in-kiosk';
import { store } from '@/core/state/store';
import { CardReaderProvider } from '@/platform/card-reader';
import { device } from '@/platform/device';
import { KeyboardRoot } from '@/platform/keyboard';
import { reports } from '@/platform/reports';
import { sessionRecording } from '@/platform/session-recording';
import { AppWindow } from '@/ui/window';
import { BeneathLoader, Overlays } from './overlays';
import { SceneRouter } from './router';
import { scenes } from './scenes';

/** The root: it renders once, and the scenes and overlays follow the store by themselves. */
export class App extends React.Component {
  private life = new Lifetime();

  constructor(props: object) {
    super(props);
    // Android may launch the app anew, by another link, in a process that has lived on.
    opening.alreadyCheckedInitialLink = false;
    if (device.platform === 'android') reports.start();
  }

  componentDidMount() {
    this.life.add(layAskedSheets());
    this.life.add(openScenes.subscribe(this.onStateChange));
    this.life.add(followCategoryHours());
    this.life.add(watchKiosk());
    this.life.add(watchStatus((statusLevel) => navigation.open('statusUnlockedModal', { statusLevel })));
  }

  componentWillUnmount() {
    this.life.end();
  }

  private fetchTokenProvider = async () => {
    const { kioskMode, selectedStore } = store.getState();
    const reply = await api.getConnectionTokenForStripe({
      kioskId: kioskMode.kiosk_id,
      siteId: selectedStore,
      name: kioskMode.name,
    });
    return reply && reply !== 'REQUEST_FAILED' ? reply.secret : undefined;
  };

  /** Only a kiosk's way through the app is followed. */
  private onStateChange = () => {
    if (!inKiosk()) return;
    const scene = navigation.current();
    void sessionRecording.setScreenName(scene);
    reports.breadcrumb({ category: 'navigation', message: `Navigated to ${scene}`, level: 'info' });
  };

  render() {
    return (
      <KeyboardRoot>
        <AppWindow onStartShouldSetResponderCapture={seeTouch}>
          <Provider store={store}>
            <CardReaderProvider fetchToken={this.fetchTokenProvider}>
              <BeneathLoader>
                <SceneRouter scenes={scenes} />
              </BeneathLoader>
            </CardReaderProvider>
            <Overlays />
          </Provider>
        </AppWindow>
      </KeyboardRoot>
    );
  }
}

/** Sees every touch, and keeps none for itself. */
const seeTouch = () => {
  noteTouch();
  return false;
};
