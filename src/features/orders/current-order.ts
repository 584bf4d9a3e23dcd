import { useSelector } from 'react-redux';
import { currentOrder } from '@/core/following/current-order';
import type { AppState } from '@/core/state/app-state';
import { useNow } from '@/ui/now';

export const useCurrentOrder = () =>
  currentOrder(
    useSelector((state: AppState) => state.activeOrders),
    useNow(),
  );
