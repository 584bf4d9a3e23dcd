import { useEffect, useRef, useSyncExternalStore } from 'react';

const hosts: object[] = [];
const listeners = new Set<() => void>();

const changed = () => {
  for (const listener of listeners) listener();
};

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** Several screens hold the same sheet; whether this one, which came last, is the one to show it. */
export function useIsFrontHost(): boolean {
  const host = useRef({}).current;
  useEffect(() => {
    hosts.push(host);
    changed();
    return () => {
      hosts.splice(hosts.indexOf(host), 1);
      changed();
    };
  }, [host]);
  return useSyncExternalStore(subscribe, () => hosts.at(-1) === host);
}
