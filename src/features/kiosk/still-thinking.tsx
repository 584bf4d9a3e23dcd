import { useEffect, useState } from 'react';
import type { SceneProps } from '@/core/navigation/scenes';
import { AlertModal } from '@/ui/sheet';

/** The shown number of seconds stays at this one until only the last ten are left. */
const countdown = 10;

/** Asks a kiosk's customer who hasn't touched the screen for a while whether they are still there. */
export function StillThinking({ deadline, close }: SceneProps<'stillThinking'>) {
  const [remainingTime, setRemainingTime] = useState(countdown);
  useEffect(() => {
    const tell = () => setRemainingTime(Math.min(countdown, Math.max(0, Math.round((deadline - Date.now()) / 1000))));
    const timer = setInterval(tell, 1000);
    return () => clearInterval(timer);
  }, [deadline]);

  return (
    <AlertModal
      title="Still Thinking?"
      body={`Returning home in ${remainingTime} seconds.`}
      primaryButtonText="Yes"
      showCancelButton
      cancelButtonText="Start again"
      halfWidth
      onConfirmAction={close}
      onClose={close}
      onCancel={() => close('start-again')}
    />
  );
}
