import { AppRegistry } from 'react-native';
import { installListLookup } from '@/core/model/list-lookup';
import { writeNow } from '@/core/state/persistence';
import { store } from '@/core/state/store';
import { appState } from '@/platform/app-state';
import { splash } from '@/platform/splash';
import { loadFonts } from '@/ui/fonts/loading';
import { App } from './app';
import { loadHome } from './first-screen/loaded-later';
import { firstScreenSettled } from './first-screen/settled';
import { loadScenes } from './scenes';
import { askForCompany } from './start/company';
import { restoreState } from './start/restore';

splash.keep();
installListLookup();
askForCompany();
void loadFonts();
// The first frame already has the colours and pictures of the last start.
restoreState();
// What waits to be written when the app goes out of sight may never get another chance.
appState.subscribe((state) => state === 'active' || writeNow(store));
void loadHome();

AppRegistry.registerComponent('korvani', () => App);
// Phones run the component by themselves.
if (typeof document !== 'undefined')
  AppRegistry.runApplication('korvani', { rootTag: document.getElementById('root') });

// Whatever a first tap opens is a sheet, so their code comes before that of the scenes.
firstScreenSettled
  .then(() => import('@/ui/sheet'))
  .then(
    ({ loadSheets }) => loadSheets(),
    () => {},
  )
  .then(loadScenes);
