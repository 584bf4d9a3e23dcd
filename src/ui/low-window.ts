import { useWindowDimensions } from './window';

/** Whether the window is as low as a phone on its side, where pictures and bars would leave no room for the rest. */
export const useLowWindow = () => useWindowDimensions().height < 500;

/** Whether the window is no higher than that of a small phone, where a big picture pushes the rest behind the buttons. */
export const useSmallWindow = () => useWindowDimensions().height < 700;

/** The height of the picture at a sheet's head. */
export const usePictureHeight = () => (useLowWindow() ? 100 : 250);
