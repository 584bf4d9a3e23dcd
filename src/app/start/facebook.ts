import { isTruthy } from '@/core/theme';
import { advertising } from '@/platform/advertising';
import { device } from '@/platform/device';
import { settings } from '@/platform/settings';

const requestTrackingPermission = async () => !isTruthy('disable_advertiser_tacking') && advertising.mayTrack();

/** On iOS alone, and after the person was asked where the brand's build asks. */
export async function initialiseFacebook() {
  if (device.platform !== 'ios' || !settings.FACEBOOK_APP_ID) return;
  const asks = settings.SHOW_IOS_TRACKING_ALERT === 'yes';
  advertising.startFacebook({ track: !asks || (await requestTrackingPermission()) });
}
