/*
 * Holds the wording that the challenge screens share, with the app's name filled in once, when the
 * module loads.
 */
import { device } from '@/platform/device';

/**
 * In capitals wherever it is used here: 'Cafe' would read 'CAFE'.
 */
const app = device.appName.toUpperCase();

export const introduction = `Before starting your workout, make sure you've linked your Strava on the CLUB ${app} page. To participate in a challenge, simply track your activity with Strava, and the rest will happen automatically.`;

/**
 * Joined with a blank line between paragraphs, so that a single text element can show them all.
 */
export const help = [
  "We connect with Strava to read your workouts and reward your progress through challenges. If you haven't yet, link your Strava on the CLUB page.",
  "Track your workouts with Strava, and make sure that your activities are public, or we can't read them.",
  `Once you have finished an activity, ${app} reads it automatically and your reward unlocks. We'll send you a push notification. If none arrives, check in the Strava app that your activity was saved.`,
  'You can use an Apple Watch once Apple Health is linked to Strava. Check that your activity has reached Strava: you may have to upload it yourself, under Manage apps and devices > Health > Import.',
].join('\n\n');

/**
 * Shown in place of the cards when the list of challenges is empty.
 */
export const noChallenges =
  "We currently don't have any challenges live. Check back soon, and make sure to enable push notifications so we can update you as soon as the next challenge drops.";
