import { countryOf, type Site } from '@/core/model/site';
import { region } from '@/core/theme/region';
import { device } from '@/platform/device';

/** The sites in a country, or in the device's where none is given or it has none, or all. */
export function sitesAround(sites: readonly Site[], country = device.country): readonly Site[] {
  const inCountry = (each: string) => sites.filter((site) => countryOf(site) === each);
  return [country, device.country, region].map(inCountry).find(({ length }) => length > 0) ?? sites;
}
