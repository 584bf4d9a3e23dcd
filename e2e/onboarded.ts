import type { Page } from '@playwright/test';

/** The device has been through onboarding, and skipped it: a start leads straight to the home. */
export const pastOnboarding = (page: Page) =>
  page.addInitScript(() => {
    // Another service's page, in its frame, has no storage.
    if (window === top) localStorage['korvani\\state.appInstalled'] ??= 'true';
  });
