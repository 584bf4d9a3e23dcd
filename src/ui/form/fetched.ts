import { useEffect, useState } from 'react';
import { withRequestTimeout } from '@/core/lifetime/within';
import { useNewest } from '@/ui/newest';

type Reply<Item> = Item[] | 'REQUEST_FAILED';

/** The items of a `List`, asked for once and at each retry. Without a request there are none, and nothing to wait for. */
export function useFetched<Item>(request: (() => Promise<Reply<Item>>) | null) {
  const [items, setItems] = useState<Item[] | 'loading' | 'failed'>(request ? 'loading' : []);
  const newest = useNewest(request);

  useEffect(() => {
    if (items !== 'loading' || !newest.current) return;
    void withRequestTimeout(newest.current()).then((reply) => setItems(reply === 'REQUEST_FAILED' ? 'failed' : reply));
  }, [items, newest]);

  return { items, retry: () => setItems('loading') };
}
