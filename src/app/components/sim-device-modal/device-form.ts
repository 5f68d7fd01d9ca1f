/*
 * Builds the form for a device in stock and saves it. Catalogue and free SIM cards load on their
 * own and feed the choices of the fields, while the stored row decides between adding and
 * changing. Adding goes through a check of the IMEI first; changing sends the request at once.
 * Each path returns a result with the text to tell the user, and where it applies, the field
 * concerned.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { type DeviceEntries, withDates } from '../../domain/stock';
import { withoutBlanks } from '../../domain/text';
import { localDay } from '../../domain/time';
import type { DeviceInventoryRow } from '../../interfaces/stock';
import { Dialogs } from '../../services/dialogs';
import { load, mapped } from '../../services/load';
import { Session } from '../../services/session';
import { TextPipe } from '../../services/texts';
import { StockApi } from '../../services/vehicle/stock-api';
import type { FieldOf } from '../field/entry';
import { Icon } from '../icon/icon';
import { FieldTable } from '../record-form/field-table';
import { recordForm } from '../record-form/form';
import { RecordForm, type Removal } from '../record-form/record-form';
import { storedRow } from '../record-form/stored-row';

/**
 * The comparison is exact, so blanks have to be removed from typed numbers beforehand. Gives
 * undefined if no row matches.
 */
const withImei = (rows: readonly DeviceInventoryRow[], imei: string) => rows.find(row => row['IMEI Number'] === imei);

/** Adds a device to the company's stock, or changes one. If its SIM card is not in stock, the card is added, too. */
@Component({
  selector: 'app-device-form',
  imports: [FieldTable, Icon, RecordForm, TextPipe],
  template: `
    <app-record-form [heading]="row() ? 'Edit device' : 'Add device'" [form]="form" [remove]="remove()">
      <app-field-table [form]="form" />
      <button type="button" class="btn" (click)="openSimCardMode()">
        <app-icon name="plus" />{{ 'Add SIM card' | t }}
      </button>
      @if (facts().length) {
        <dl class="facts facts--columns">
          @for (fact of facts(); track fact.label) {
            <dt>{{ fact.label | t }}</dt>
            <dd>
              <bdi>{{ fact.value }}</bdi>
            </dd>
          }
        </dl>
      }
    </app-record-form>
  `,
  styles: `
    :host {
      display: contents;
    }
    .btn {
      margin-block-start: 12px;
    }
    dl {
      margin-block-start: 20px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DeviceForm {
  private readonly api = inject(StockApi);
  private readonly dialogs = inject(Dialogs);
  private readonly settings = inject(Session).settings;
  readonly row = input<DeviceInventoryRow>();
  readonly remove = input<Removal>();

  /** Details of the device that can't be changed here. */
  protected readonly facts = computed(() =>
    [
      { label: 'Additional warranty', value: this.row()?.additionalWarranty },
      { label: 'Serial number', value: this.row()?.serialNumber },
    ].filter(({ value }) => value),
  );

  private readonly catalogue = load(() => this.api.deviceCatalogue());
  private readonly freeSims = load(() => this.api.freeSims());
  /**
   * Without a loaded catalogue the default applies, which gives an empty list of makers.
   */
  private readonly makers = mapped(this.catalogue, (models = {}) => Object.keys(models));

  /**
   * A function of the current entries, because the models on offer depend on the manufacturer
   * chosen in the same form.
   */
  private readonly fields = (device: DeviceEntries): readonly FieldOf<DeviceEntries>[] => {
    const models = this.catalogue().value ?? {};
    // Without a manufacturer, or with one that the catalogue doesn't have, there are no models to
    // choose from. The check for an own key keeps inherited properties of the object out.
    const known = Object.hasOwn(models, device.Manufacturer ?? '') ? models[device.Manufacturer!] : [];
    return [
      {
        key: 'IMEI Number',
        label: 'Imei no',
        kind: 'digits',
        required: !!this.row() || 'Enter the IMEI of a device that is new here.',
      },
      {
        key: 'Manufacturer',
        label: 'Manufacture name',
        kind: 'choice',
        required: 'Choose a manufacturer.',
        half: true,
        choices: this.makers,
        named: true,
      },
      {
        key: 'Model',
        label: 'Model',
        kind: 'choice',
        required: 'Choose a model.',
        half: true,
        follows: 'Manufacturer',
        choices: () => known,
        named: true,
      },
      { key: 'Date of Purchase', label: 'Date of purchase', kind: 'date', half: true },
      { key: 'Warranty Expiry Date', label: 'Warrenty experiy date', kind: 'date', half: true },
      {
        key: 'SIM Card Number',
        label: 'Sim card no',
        kind: 'choice',
        required: 'Choose a SIM card.',
        choices: this.freeSims,
        named: true,
      },
    ];
  };

  /**
   * Finds the device in the stock list by its known IMEI, then by the one that was sent. If the
   * number was changed from 111 to 222, a fresh list no longer has 111, and the second search
   * finds the row under 222.
   */
  private readonly stored = storedRow<DeviceInventoryRow, DeviceEntries>(
    this.row,
    this.api.devices,
    (rows, row, sent) => withImei(rows, row['IMEI Number']) ?? withImei(rows, withoutBlanks(sent?.['IMEI Number'])),
  );
  protected readonly form = recordForm<DeviceEntries>({
    stored: this.stored,
    record: () => this.stored() ?? { 'IMEI Number': '' },
    fields: this.fields,
    missing: 'please Enter Mandatory Fields',
    // The choice rests on the stored row, not on the input `row`, since `change` needs that row
    // and would hand on undefined without it.
    save: (device, changed) => (this.stored() ? this.change(device, changed) : this.add(device)),
  });

  private async add(device: DeviceEntries) {
    // Stops before any request if the card number is not numeric: "8991x" becomes NaN.
    if (isNaN(Number(withoutBlanks(device['SIM Card Number'])))) return { tell: 'Please fill the valid details' };
    // The device is only sent if the answer is "free". The other two words are handled first,
    // because what remains after them is an object whose `refused` text is shown at the IMEI
    // field.
    const answer = await firstValueFrom(this.api.checkImei(device['IMEI Number']));
    if (answer === 'reload') return { tell: 'Something went wrong ,Please reload your page' };
    if (answer === 'away') return { tell: 'Issue in creation' };
    if (answer !== 'free') return { tell: answer.refused, at: 'IMEI Number' as const };
    // Today is taken as the user's local day. A setting that is missing, zero or not a number
    // falls back to 1, while "3" gives 3.
    const dated = withDates(device, localDay(new Date()), Number(this.settings().DeviceExpiryYearCount) || 1);
    const saved = await firstValueFrom(this.api.addDevice(dated));
    return { done: saved, tell: saved ? 'Imei added successfully' : 'Issue in creation' };
  }

  /**
   * Runs only when a stored row exists, which is why the assertion below holds. The names of the
   * changed fields go along with the entries.
   */
  private async change(device: DeviceEntries, changed: readonly string[]) {
    const saved = await firstValueFrom(this.api.changeDevice(device, changed, this.stored()!));
    return { done: saved, tell: saved ? 'device updated successfully' : 'Issue in creation' };
  }

  /**
   * The dialog is imported on demand. Its component itself imports this form, so an import at the
   * top would make a circle.
   */
  protected async openSimCardMode() {
    await this.dialogs.open(() => import('./sim-device-modal.component'), { page: 'Sim', mode: 'Add' }, 'sheet');
    // Has to come after the wait: a card added in the dialog can then turn up among the choices.
    this.freeSims.again();
  }
}
