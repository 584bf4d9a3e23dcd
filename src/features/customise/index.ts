// One download for all of them: what two of them shared would otherwise move into the app's first.
export { CustomiseItem } from './customise-item';
export { HalfHalfModal } from './half-half/half-half-modal';
export { ItemAdded } from './item-added';
export { Rehearsal } from './rehearsal';
export { UpdateItem } from './update-item';
