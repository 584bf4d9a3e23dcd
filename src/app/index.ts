import { AppRegistry } from 'react-native';
import { installListLookup } from '@/core/model/list-lookup';
import { splash } from '@/platform/splash';
import { loadFonts } from '@/ui/fonts/loading';
import { App } from './app';
import { loadHome } from './first-screen/parts';
import { firstScreenStands } from './first-screen/standing';
import { loadScenes } from './scenes';
import { askForCompany } from './start/company';
import { restoreState } from './start/restore';

splash.keep();
installListLookup();
askForCompany();
void loadFonts();
// The first frame already has the colours and pictures of the last start.
restoreState();
void loadHome();

AppRegistry.registerComponent('korvani', () => App);
// Phones run the component by themselves.
if (typeof document !== 'undefined')
  AppRegistry.runApplication('korvani', { rootTag: document.getElementById('root') });

firstScreenStands.then(() => {
  loadScenes();
  import('@/ui/sheet').then(
    ({ loadSheets }) => loadSheets(),
    () => {},
  );
});
