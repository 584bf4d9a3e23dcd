/**
 * What several of the later parts share, the bundler puts on the page before the app's own code, and the start would
 * wait for all of it. This puts it after.
 */
function sharedCodeLast(bundle) {
  const shared = bundle.artifacts.find(({ filename }) => filename.includes('/__common-'));
  const app = bundle.artifacts.find(({ metadata }) => shared && metadata.requires?.includes(shared.filename));
  if (!app) return bundle;
  app.metadata.requires = app.metadata.requires.filter((filename) => filename !== shared.filename);
  shared.metadata.requires = [...(shared.metadata.requires ?? []), app.filename];
  return bundle;
}

module.exports = (config) => {
  const serialize = config.serializer.customSerializer;
  const inOrder = async (...request) => {
    const bundle = await serialize(...request);
    if (bundle.artifacts) return sharedCodeLast(bundle);
    return typeof bundle === 'string' && bundle.startsWith('{"artifacts"')
      ? JSON.stringify(sharedCodeLast(JSON.parse(bundle)))
      : bundle;
  };
  config.serializer.customSerializer = Object.assign(inOrder, serialize);
  return config;
};
