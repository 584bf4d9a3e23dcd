/** Tells the backend which app and device send a request. */
export type ClientInfo = { app_version: string; platform: string; device: string; os_version: string };
