/** What the generated projects for Android and iOS need beyond what Expo's and the packages' own plugins write. */
const { readFileSync, writeFileSync } = require('node:fs');
const {
  AndroidConfig: { Manifest },
  withAndroidManifest,
  withAppBuildGradle,
  withAppDelegate,
  withFinalizedMod,
  withMainActivity,
  withPodfile,
} = require('expo/config-plugins');

/** As in `src/app/index.ts`. */
const rootComponent = 'korvani';

const replaced = (text, replacement) => (config) => {
  const { contents } = config.modResults;
  if (contents.includes(replacement)) return config;
  if (!contents.includes(text)) throw new Error(`Nowhere in the generated project: ${text}`);
  config.modResults.contents = contents.replace(text, replacement);
  return config;
};

const androidName = (name) => `getMainComponentName(): String = "${name}"`;
const iosDelegate = 'class AppDelegate: ExpoAppDelegate, ExpoReactNativeFactoryProvider {';

/** Generated projects start a component named "main". */
const withRootComponent = (config) =>
  withAppDelegate(
    withMainActivity(config, replaced(androidName('main'), androidName(rootComponent))),
    replaced(iosDelegate, `${iosDelegate}\n  var reactNativeFactoryModuleName: String { "${rootComponent}" }\n`),
  );

const created = `    super.onCreate(null)
  }
`;
const withOwnIntent = `    // Reopened from the recent apps, or after its process has ended, it would follow the same link or message again.
    val fromRecents = intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (fromRecents || savedInstanceState != null) intent = android.content.Intent(android.content.Intent.ACTION_MAIN)
${created}
  /** A link or message that arrives before JavaScript runs is asked for later. */
  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`;

/** Android gives an app that is reopened the intent that opened it first, and a newer one beside it. */
const withNewestIntent = (config) => withMainActivity(config, replaced(created, withOwnIntent));

/** Appends a text once, also when the projects are written over earlier ones. */
const appended = (contents, text) => (contents.includes(text) ? contents : `${contents.trimEnd()}\n\n${text}`);

/** The card reader's library allows the exact location up to Android 11 alone, and the app would inherit that. */
const withExactLocation = (config) =>
  withAndroidManifest(config, (config) => {
    const { manifest } = config.modResults;
    const location = manifest['uses-permission'].find(
      ({ $ }) => $['android:name'] === 'android.permission.ACCESS_FINE_LOCATION',
    );
    location.$['tools:remove'] = 'android:maxSdkVersion';
    return config;
  });

/** Android has no tracking question to wait for, so there Facebook's SDK starts with the app. */
const withFacebookAtLaunch = (config) =>
  withAndroidManifest(config, (config) => {
    const application = Manifest.getMainApplicationOrThrow(config.modResults);
    const setting = 'com.facebook.sdk.AutoInitEnabled';
    if (Manifest.findMetaDataItem(application, setting) >= 0)
      Manifest.addMetaDataItemToMainApplication(application, setting, 'true');
    return config;
  });

const oneOkHttp = `// Square brings OkHttp 5, with which the cookies of OkHttp 4 end the app: all its parts take the highest version.
dependencies {
    components {
        all { details ->
            if (details.id.group == 'com.squareup.okhttp3') {
                details.belongsTo("com.squareup.okhttp3:aligned:\${details.id.version}")
            }
        }
    }
}
`;

const withOneOkHttp = (config) =>
  withAppBuildGradle(config, (config) => {
    config.modResults.contents = appended(config.modResults.contents, oneOkHttp);
    return config;
  });

const squareSetupLast = `# Square's setup works on the copied frameworks, and CocoaPods adds the phase that copies them after it.
post_integrate do |installer|
  installer.aggregate_targets.map(&:user_project).compact.uniq.each do |project|
    project.native_targets.each do |target|
      setup = target.build_phases.find { |phase| phase.display_name == '[CP] Square In-App Payments SDK Setup' }
      target.build_phases.move(setup, target.build_phases.count - 1) if setup
    end
    project.save
  end
end
`;

const withSquareSetupLast = (config) =>
  withPodfile(config, (config) => {
    config.modResults.contents = appended(config.modResults.contents, squareSetupLast);
    return config;
  });

const foreground = '<foreground android:drawable="@mipmap/ic_launcher_foreground"/>';
/** A sixth on each side is what Android may cut off or move. */
const insetForeground = `<foreground>
        <inset android:drawable="@mipmap/ic_launcher_foreground" android:inset="16.67%"/>
    </foreground>`;

/** Android shows the middle of an icon's picture: without a margin the brand's would be cropped. */
const withWholeIcon = (config) =>
  withFinalizedMod(config, [
    'android',
    (config) => {
      if (!config.android?.adaptiveIcon) return config;
      for (const name of ['ic_launcher', 'ic_launcher_round']) {
        const file = `${config.modRequest.platformProjectRoot}/app/src/main/res/mipmap-anydpi-v26/${name}.xml`;
        writeFileSync(file, readFileSync(file, 'utf8').replace(foreground, insetForeground));
      }
      return config;
    },
  ]);

module.exports = (config) =>
  [
    withRootComponent,
    withNewestIntent,
    withExactLocation,
    withFacebookAtLaunch,
    withOneOkHttp,
    withSquareSetupLast,
    withWholeIcon,
  ].reduce((config, change) => change(config), config);
