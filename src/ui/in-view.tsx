import { createContext, useContext } from 'react';

const IsInView = createContext(true);

/** True unless something lies over: another scene, the loader, the menu's sheet, or another tab in its place. */
export const useInView = () => useContext(IsInView);

/** What it holds is in view while it is itself, and `when` is true. */
export const InView = ({ when, children }: { when: boolean; children?: React.ReactNode }) => (
  <IsInView value={useInView() && when}>{children}</IsInView>
);
