import type { AppStatus, Company, SiteAlert } from '@/core/model/company';
import type { Id } from '@/core/model/id';
import type { StatusLevel } from '@/core/model/loyalty';
import type { Category } from '@/core/model/menu';
import { isDelivery } from '@/core/model/order-type';
import type { Promotion, Upsell } from '@/core/model/promotion';
import type { Site } from '@/core/model/site';
import type { Theme } from '@/core/model/theme';
import type { CustomerOrderOptions } from '@/core/state/app-state';
import { device } from '@/platform/device';
import { path, send } from './client';
import { clientInfo } from './client-info';
import { alertLists, listOf, menuLists, promotionLists, siteLists, statusLists, upsellLists, withLists } from './lists';

type Parameters = Record<string, unknown>;

/** The members that hold something: neither missing, empty, false nor zero. */
const filled = (parameters: Parameters): Parameters =>
  Object.fromEntries(Object.entries(parameters).filter(([, value]) => Boolean(value)));

/** An address with a query of the parameters that hold something. They are ids, written as they are. */
function createUrl(base: string, parameters: Parameters): string {
  const pairs = Object.entries(filled(parameters)).map(([name, value]) => `${name}=${value}`);
  return pairs.length === 0 ? base : `${base}?${pairs.join('&')}`;
}

type CompanyId = Id;
type CustomerId = Id | null | undefined;

export const fetchCompany = () =>
  send({ name: 'fetchCompany', path: 'company.json', read: (reply): Company => reply.company, silent: true });

/** Null or nothing where no notice is due. */
export const fetchAppStatus = (company: CompanyId) => {
  const { app_version: version, platform, os_version, device } = clientInfo();
  return send({
    name: 'fetchAppStatus',
    path: path`company/${company}/appstatus.json`,
    query: { version, platform, os_version, device },
    read: (reply): AppStatus | null | undefined => reply.appstatus,
    nothing: null,
    silent: true,
  });
};

export const fetchTheme = (company: CompanyId, site: Id | null) =>
  send({
    name: 'fetchTheme',
    path: path`company/${company}/theme.json`,
    query: { version: device.appVersion, site_id: site },
    read: (reply): Theme => reply.theme.json,
  });

export const getAlerts = (company: CompanyId) =>
  send({
    name: 'getAlerts',
    path: path`company/${company}/alerts.json`,
    read: (reply) => listOf<SiteAlert>(reply.alerts, alertLists),
  });

type SitesRequest = {
  company: CompanyId;
  orderOptions?: CustomerOrderOptions;
  /** Leaves the delivery address out, so that no delivery partner is asked for an estimate. */
  ignoreUber?: boolean;
  siteId?: Id | null;
  customer_id?: CustomerId;
  source?: 'checkout';
};

export const fetchSites = ({ company, orderOptions, ignoreUber, siteId, customer_id, source }: SitesRequest) => {
  const address = isDelivery(orderOptions?.orderType) ? orderOptions?.selectedDeliveryDetails : null;
  const delivery = !ignoreUber && address?.place_id ? address : null;
  return send({
    name: 'fetchSites',
    path: path`company/${company}/sites.json`,
    query: {
      version: device.appVersion,
      ...filled({
        place_id: delivery?.place_id,
        [source === 'checkout' ? 'site_id' : 'integration_site_id']: siteId,
        latitude: delivery?.coords?.lat,
        longitude: delivery?.coords?.lng,
        address: delivery?.address,
        customer_id,
      }),
    },
    read: (reply): Site[] => withLists(reply.sites, siteLists),
  });
};

/** The mark of the catalogue's last change, in unix seconds. */
export const checkIfShouldFetchMenu = (company: CompanyId) =>
  send({
    name: 'checkIfShouldFetchMenu',
    path: path`company/${company}/catalog/lastupdate.json`,
    read: (reply): number | string => reply.last_update,
  });

type CatalogRequest = { company: CompanyId; customer_id?: CustomerId; site_id?: Id | null };

export const fetchCatalog = ({ company, customer_id, site_id }: CatalogRequest) =>
  send({
    name: 'fetchCatalog',
    path: createUrl(path`company/${company}/catalog.json`, { customer_id, site_id }),
    read: (reply): Category[] => withLists(reply.catalog, menuLists),
  });

/** The server's clock, in unix seconds. */
export const fetchSystemTime = (company: CompanyId) =>
  send({ name: 'fetchSystemTime', path: path`company/${company}/time.json`, read: (reply): number => reply.time });

export const fetchUpSells = (company: CompanyId, customer: CustomerId) =>
  send({
    name: 'fetchUpSells',
    path: path`company/${company}/upsells.json`,
    query: { version: device.appVersion, customer_id: customer ?? null },
    read: (reply) => listOf<Upsell>(reply.upsells, upsellLists),
  });

type PromotionsRequest = { company: CompanyId; customer_id: CustomerId; unlockedPromotions?: Id[] };

export const fetchPromotions = ({ company, customer_id, unlockedPromotions = [] }: PromotionsRequest) =>
  send({
    name: 'fetchPromotions',
    path: path`company/${company}/promotions.json`,
    query: {
      customer_id: customer_id ?? null,
      version: device.appVersion,
      ...filled({ ids: unlockedPromotions.join(',') }),
    },
    read: (reply) => ({
      promotions: listOf<Promotion>(reply.promotions, promotionLists),
      locked_promotions: listOf<Promotion>(reply.locked_promotions, promotionLists),
    }),
  });

export const getStatuses = ({ company, customer_id }: { company: CompanyId; customer_id?: CustomerId }) =>
  send({
    name: 'getStatuses',
    path: path`company/${company}/statuses.json`,
    query: { customer_id: customer_id ?? undefined },
    read: (reply) => listOf<StatusLevel>(reply.statuses, statusLists),
  });
