import { configured } from '@/core/theme';

const weights = ['solid', 'light', 'regular'] as const;

export const iconWeight = () => weights.find((weight) => weight === configured<string>('account_modal,icon_type', ''));
