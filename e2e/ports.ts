/** The journeys run beside a developer's own app and sandbox. */
export const sandboxPort = Number(process.env.JOURNEY_PORT) || 4110;
export const appPort = sandboxPort + 1;

/** The production build that they open. */
export const journeyBuild = 'dist-journeys';
