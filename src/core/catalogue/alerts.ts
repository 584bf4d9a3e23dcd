import { Watched } from '@/core/lifetime/watched';
import type { SiteAlert } from '@/core/model/company';

/** The brand's alerts, as the latest start brought them. */
export const siteAlerts = new Watched<SiteAlert[]>([]);
