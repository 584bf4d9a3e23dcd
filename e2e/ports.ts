/** The journeys run beside a developer's own app and sandbox. */
export const sandboxPort = 4110;
export const appPort = 4111;

/** The production build that they open. */
export const journeyBuild = 'dist-journeys';
