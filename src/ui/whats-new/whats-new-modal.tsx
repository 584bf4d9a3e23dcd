/*
 * Shows the theme's current announcement while the loader is hidden; closing it records its key as
 * seen, after which the modal renders nothing for that key.
 */
import { setUserHasSeenNewFeatures } from '@/core/state/actions';
import type { AppState } from '@/core/state/app-state';
import { configured } from '@/core/theme';
import { type ConnectedProps, connect } from '@/ui/redraw';
import { Announcement } from './announcement';

const connector = connect((state: AppState) => ({ seen: state.userHasSeenNewFeatures, loading: state.loader.show }), {
  setUserHasSeenNewFeatures,
});

type Props = ConnectedProps<typeof connector> & { onClose: () => void };

/** Tells the customer once about each announcement of the theme. */
export const WhatsNewModal = connector(({ seen, loading, setUserHasSeenNewFeatures, onClose }: Props) => {
  const key = configured<string | null>('newFeatures,key', null);
  if (loading || seen.includes(key)) return null;
  const close = () => {
    setUserHasSeenNewFeatures(key);
    onClose();
  };
  // A changed key mounts a fresh Announcement, so no state of 'spring' lingers in 'summer'.
  return <Announcement key={key} onClosed={close} />;
});
