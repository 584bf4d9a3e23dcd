import { selectedSite } from '@/core/catalogue/site';
import { navigation } from '@/core/navigation';

/** Answers "order" where the customer left it to start one. Without a site there is no page to show. */
export const openAccount = async () => selectedSite() && navigation.ask('account', {});
