export interface Device {
  appName: string;
  /** The installed app's version as the platform reports it. */
  appVersion: string;
  /** "android" or "ios"; "web" in a browser. */
  platform: string;
  osVersion: string;
  /** The model's identifier. */
  modelId: string;
  brand: string;
  manufacturer: string;
  isTablet: boolean;
  /** Two letters, from the device's country setting. */
  country: string;
}
