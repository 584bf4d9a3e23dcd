import { countryOf, type Site } from '@/core/model/site';
import { region } from '@/core/theme/region';
import { device } from '@/platform/device';

/** The sites in the device's country, or all where it has none. */
export function sitesAround(sites: readonly Site[]): readonly Site[] {
  const inCountry = (country: string) => sites.filter((site) => countryOf(site) === country);
  return [device.country, region].map(inCountry).find(({ length }) => length > 0) ?? sites;
}
