import { useEffect, useState } from 'react';
import { Lifetime } from '@/core/lifetime/lifetime';

/** A lifetime that ends with the component. */
export function useLifetime() {
  const [life] = useState(() => new Lifetime());
  useEffect(() => () => life.end(), [life]);
  return life;
}
