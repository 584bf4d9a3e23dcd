import { reloadAppAsync } from 'expo';

/** Starts the app's logic again as at a launch. What is native, such as a card reader's connection, goes on. */
export const restartApp = () => reloadAppAsync('Daily restart');
