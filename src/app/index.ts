import React from 'react';
import { AppRegistry, Text } from 'react-native';
import { settings } from '@/platform/settings';

AppRegistry.registerComponent('korvani', () => () => React.createElement(Text, null, settings.PLENWICK_API_URL));
AppRegistry.runApplication('korvani', { rootTag: document.getElementById('root') });
