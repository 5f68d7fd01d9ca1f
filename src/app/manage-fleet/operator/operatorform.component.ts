/*
 * Shows the form for a single driver and sends its entries through `OperatorApi`. The opener
 * passes the driver as `value`, and `storedRow` gets it together with the way to read the list and
 * the key `operatorID`. The stored row then fills the form and, on saving, decides between
 * changing and adding. Deletion is separate: it works on `value` and doesn't use the entries.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm, type Removal } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { oneName } from '../../domain/validation';
import type { OperatorInfoRow } from '../../interfaces/drivers';
import { CountriesApi } from '../../services/lists/countries-api';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { OperatorApi } from './operator-api';

/** Adds a driver, or changes or deletes one. */
@Component({
  selector: 'app-operatorform',
  imports: [RecordForm],
  template: `<app-record-form [heading]="value() ? 'Edit driver' : 'Add driver'" [form]="form" [remove]="removal()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OperatorformComponent {
  private readonly api = inject(OperatorApi);
  private readonly countriesApi = inject(CountriesApi);
  private readonly menu = inject(Session).menu;

  /** The driver to change. Without it, the form adds a new one. */
  readonly value = input<OperatorInfoRow>();

  /**
   * Has to be set before `fields`, which hands it to the choice of country while the component is
   * being built.
   */
  private readonly countries = load(() => this.countriesApi.names('countries'));

  /**
   * Each `key` is a property of the driver's row, and the labels follow the heads of the list:
   * `surName` is entered as "Tag Id" and `address2` as "City".
   */
  private readonly fields: readonly FieldOf<OperatorInfoRow>[] = [
    { key: 'name', label: 'Operator Name', required: 'Enter a name.', check: oneName, title: 'Driver', half: true },
    { key: 'surName', label: 'Tag Id', kind: 'code', half: true },
    { key: 'telNo', label: 'Contact', kind: 'phone', required: 'Enter a contact number.' },
    { key: 'emergencyContactNo', label: 'Emergency ContactNo', kind: 'phone' },
    { key: 'eMailAddress', label: 'Email Address', kind: 'mail' },
    { key: 'address', label: 'Address Line 1', required: 'Enter a street address.', title: 'Address' },
    { key: 'address2', label: 'City', required: 'Enter a city.', half: true },
    {
      key: 'nationality',
      label: 'Country',
      kind: 'choice',
      required: 'Choose a country.',
      choices: this.countries,
      half: true,
    },
    { key: 'licenseNo', label: 'License', kind: 'code', title: 'License', half: true },
    { key: 'licenseExpiry', label: 'License Expiry Date', kind: 'date', half: true },
  ];

  private readonly stored = storedRow(this.value, () => this.api.drivers(), 'operatorID');
  protected readonly form = recordForm<OperatorInfoRow>({
    stored: this.stored,
    // A new driver has no stored row, so the form starts from an empty object.
    record: () => this.stored() ?? {},
    fields: () => this.fields,
    save: (driver, changed) => {
      // The API needs the row as it was, along with the keys that changed, to build the record for
      // a change. A new driver is sent on its own.
      const before = this.stored();
      return firstValueFrom(before ? this.api.change(driver, before, changed) : this.api.add(driver));
    },
  });

  /**
   * Undefined means that there is nothing to delete: either the form adds a driver, or the menu of
   * the user lacks "Delete".
   */
  protected readonly removal = computed((): Removal | undefined => {
    const driver = this.value();
    if (!driver || !this.menu().includes('Delete')) return undefined;
    return {
      header: 'Delete',
      message: 'Are you sure you want to delete!',
      // With "success" as the expected words, any other text from the server counts as a failure.
      run: () => firstValueFrom(this.api.remove(driver, 'success')),
    };
  });
}
