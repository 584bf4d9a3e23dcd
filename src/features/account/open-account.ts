import { navigation } from '@/core/navigation';
import { selectedSite } from '@/core/session/site';

/** Answers "order" where the customer left it to start one. Without a site there is no page to show. */
export const openAccount = async () => selectedSite() && navigation.ask('account', {});
