import { inject, Pipe, type PipeTransform } from '@angular/core';
import { searchAlertRows, searchBare, searchFirst } from '../../domain/list-search';
import { bareName, textOf } from '../../domain/text';
import type { VehicleAlert } from '../../interfaces/alerts';
import { FleetStore } from '../fleet-store';

type List<T> = readonly T[] | null | undefined;
type Term = string | null | undefined;

const COMPANY_FIELDS = ['companyName', 'plateno', 'imei'];
const FLEET_FIELDS = [
  'name',
  'email',
  'companyName',
  'type',
  'state',
  'companyId',
  'plateNo',
  'imeiNo',
  'make',
  'model',
  'icon',
];

/** A dealer's companies and devices. */
@Pipe({ name: 'searchDealer' })
export class SearchFilterService implements PipeTransform {
  transform = <T extends object | null>(items: List<T>, terms: Term) => searchFirst(items, terms, COMPANY_FIELDS);
}

/**
 * Users, drivers, companies, vehicles and devices of the administration.
 * Not in use yet: part of the agreed interface.
 */
@Pipe({ name: 'searchmanage' })
export class SearchManageFleetsService implements PipeTransform {
  transform = <T extends object | null>(items: List<T>, terms: Term) => searchFirst(items, terms, FLEET_FIELDS);
}

/** Rows of a report. Many of them name a vehicle in English alone, but it is shown and found in both languages. */
@Pipe({ name: 'searchReport' })
export class SearchReportService implements PipeTransform {
  private readonly fleet = inject(FleetStore);

  transform<T extends object>(items: List<T>, terms: Term): readonly T[] {
    if (!items || !terms) return items ?? [];
    const text = bareName(terms);
    return items.filter(row => {
      const { plateNo, operator } = row as Record<string, unknown>;
      return bareName(this.fleet.plateOf(textOf(plateNo ?? operator))).includes(text);
    });
  }
}

/** Not in use yet: part of the agreed interface. */
@Pipe({ name: 'searchAlert' })
export class SearchAlertPipe implements PipeTransform {
  transform = <T extends Partial<VehicleAlert>>(items: List<T>, terms: Term) => searchAlertRows(items, terms);
}

/** Zones by their name, or what belongs to them by its plate. Not in use yet: part of the agreed interface. */
@Pipe({ name: 'goefenceSearch' })
export class GoefenceSearchPipe implements PipeTransform {
  transform = <T extends object>(fenceList: List<T>, search: Term, plateNo?: boolean) =>
    searchBare(fenceList, search, plateNo === false ? 'zone' : 'plateNo');
}

/** A dealer's stock by device number, and companies by name. */
@Pipe({ name: 'searchDelar' })
export class SearchDelarPipe implements PipeTransform {
  transform<T extends { imei?: string | null; name?: string }>(items: List<T>, terms: Term): readonly T[] {
    if (!items || !terms) return items ?? [];
    const isDevice = ({ imei }: T) => imei != null;
    const devices = searchBare(items.filter(isDevice), terms, 'imei');
    const companies = searchFirst(
      items.filter(item => !isDevice(item)),
      terms,
      ['name'],
    );
    const found = new Set<T>([...devices, ...companies]);
    return items.filter(item => found.has(item));
  }
}
