require('tsx/cjs');
const { getDefaultConfig } = require('expo/metro-config');
const { readBrand } = require('./src/platform/settings/read');

const config = getDefaultConfig(__dirname);
// Settings are compiled in, so what was compiled for one brand is of no use to another.
config.cacheVersion = JSON.stringify(readBrand(process.env));
module.exports = config;
