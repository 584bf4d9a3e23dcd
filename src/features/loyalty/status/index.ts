export { StatusLevels } from './status-levels';
export { StatusUnlockedModal } from './status-unlocked-modal';
