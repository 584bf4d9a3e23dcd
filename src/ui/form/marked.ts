import { type RefObject, useEffect } from 'react';
import type { FieldHandle } from './field';

/**
 * In a low window the field that a press has marked may be out of sight; the focus brings it back. `marks` is another
 * object after each press.
 */
export function useMarkedInSight(marks: object | null, marked: RefObject<FieldHandle | null> | undefined) {
  useEffect(() => {
    if (marks) marked?.current?.focus();
  }, [marks, marked]);
}
