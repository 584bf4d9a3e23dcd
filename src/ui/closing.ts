import { useEffect, useRef, useState } from 'react';

/** Lets what can be closed in many ways close once. */
export function useClosing() {
  const [phase, setPhase] = useState<'open' | 'closing' | 'gone'>('open');
  const begun = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  /** Answers false where a close has begun already; otherwise `afterwards` is called after so many milliseconds. */
  const begin = (milliseconds: number, afterwards?: () => void) => {
    if (begun.current) return false;
    begun.current = true;
    setPhase('closing');
    timer.current = setTimeout(() => {
      setPhase('gone');
      afterwards?.();
    }, milliseconds);
    return true;
  };

  return { phase, begin, hasBegun: () => begun.current };
}
