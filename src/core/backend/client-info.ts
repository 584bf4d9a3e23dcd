import type { ClientInfo } from '@/core/model/client-info';
import { device } from '@/platform/device';

export const clientInfo = (): ClientInfo => ({
  app_version: device.appVersion,
  platform: device.platform,
  device: device.modelId,
  os_version: device.osVersion,
});
