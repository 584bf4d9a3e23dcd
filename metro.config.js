require('tsx/cjs');
const { getDefaultConfig } = require('expo/metro-config');
const { readBrand } = require('./src/platform/settings/read');

const config = getDefaultConfig(__dirname);
// Settings are compiled in, so what was compiled for one brand is of no use to another.
config.cacheVersion = JSON.stringify(readBrand(process.env));
// A file runs when something of it is first needed, not all of them at the start.
config.transformer.getTransformOptions = async () => ({ transform: { inlineRequires: true } });
// The browser's reader of QR codes.
config.resolver.assetExts.push('wasm');
module.exports = config;
