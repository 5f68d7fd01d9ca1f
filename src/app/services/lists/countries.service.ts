import { Injectable } from '@angular/core';
import places from './countries.json';

const names = (table: Record<string, string>, key: string) =>
  Object.hasOwn(table, key) && table[key] ? table[key].split(', ') : [];

/** Regions and cities for address forms. City names after GeoNames (geonames.org, CC BY 4.0). */
@Injectable({ providedIn: 'root' })
export class CountriesService {
  /** The regions of a country. */
  region = (country: string): string[] => names(places.region, country);
  /** The cities of a region. */
  states = (region: string): string[] => names(places.states, region);
}
