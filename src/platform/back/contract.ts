/**
 * Takes Android's back key and a browser's Back, where no later one of these is in view; answers how to stop. `leave`
 * answers false where it stays.
 */
export type OnBack = (leave: () => boolean, inView: () => boolean) => () => void;
