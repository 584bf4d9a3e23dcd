const { withAppDelegate, withMainActivity } = require('expo/config-plugins');

const name = 'korvani';

/** Generated projects start a component named "main". */
const renamed = (start) => (config) => {
  const { contents } = config.modResults;
  if (!contents.includes(`${start}"main"`)) throw new Error(`No "main" after ${start}`);
  config.modResults.contents = contents.replace(`${start}"main"`, `${start}"${name}"`);
  return config;
};

module.exports = (config) =>
  withAppDelegate(withMainActivity(config, renamed('getMainComponentName(): String = ')), renamed('withModuleName: '));
