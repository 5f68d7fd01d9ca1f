/*
 * Joins a form for handing vehicles over with a table of the current hirings. The form sends the
 * ticked vehicles through `api.assign`, and `hirings` is then loaded again, which also renews the
 * table rows in `result` and what the exports receive. The vehicles on offer are a snapshot of
 * `FleetStore`, renewed when the screen is shown again or the store's state changes.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal, untracked } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import type { FieldOf } from '../../components/field/entry';
import { EntryInput, Field } from '../../components/field/field';
import { VehicleTree } from '../../components/group-tree/vehicle-tree';
import { Icon } from '../../components/icon/icon';
import { recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { TableComponent } from '../../components/report-grid/table.component';
import { Search } from '../../components/search/search';
import { fullName } from '../../domain/text';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import { HiringApi } from '../../services/vehicle/hiring-api';
import { HiringExport } from '../../services/vehicle/hiring-export';

interface Hiring {
  vins: readonly string[];
  /** Whether the vehicles are hired out. If not, they come back to the company. */
  hired: boolean;
  /**
   * May still hold a name while `hired` is false. `save` leaves it out then.
   */
  company: string;
}

/** Hires vehicles out to another company, and lists which are hired out to whom. */
@Component({
  selector: 'app-hiring-company',
  imports: [Blank, DigitsPipe, EntryInput, Field, FormSubmit, Icon, Search, TableComponent, TextPipe, VehicleTree],
  templateUrl: './hiring-company.component.html',
  styleUrl: './hiring-company.component.scss',
  host: { '[class.to-edge]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class HiringCompanyComponent {
  private readonly api = inject(HiringApi);
  private readonly fleet = inject(FleetStore);
  private readonly files = inject(HiringExport);
  protected readonly phone = inject(AppPlatform).phone;

  protected readonly hirings = load(() => this.api.list());
  /**
   * Copies each row, so that replacing a value in a table row does not alter the row in `hirings`,
   * which the exports read. Gives an empty list as long as there is no answer.
   */
  protected readonly result = computed(() => ({ rows: (this.hirings().value?.rows ?? []).map(row => ({ ...row })) }));
  protected readonly search = signal('');

  /** Grows whenever the user comes to this screen. */
  private readonly visits = signal(1);
  /**
   * The vehicles as they were when the user came to this screen: with live data, rows would move while the user ticks
   * them.
   */
  protected readonly vehicles = computed(() =>
    this.visits() && this.fleet.state() === 'ready'
      ? untracked(this.fleet.list).map(({ vin, plateNo }) => ({
          id: vin,
          text: fullName(plateNo) || '--',
          value: vin,
          plate: plateNo,
        }))
      : [],
  );

  private readonly fields: readonly FieldOf<Hiring>[] = [
    { key: 'company', label: 'Hiring Company', required: 'Please Enter Company Name' },
  ];
  protected readonly form = recordForm<Hiring>({
    record: () => ({ vins: [], hired: false, company: '' }),
    // With `hired` false there are no fields, so the required company name applies only to hiring
    // out.
    fields: ({ hired }) => (hired ? this.fields : []),
    missing: () => ({ header: 'Error', tell: 'Please Enter Company Name' }),
    save: async ({ vins, hired, company }) => {
      // An undefined company stands for taking the vehicles back. With `hired` true and "Acme"
      // entered, "Acme" is passed on; with `hired` false, undefined is, whatever was typed.
      const saved = await firstValueFrom(this.api.assign(vins, hired ? company : undefined));
      this.hirings.again(); // also if it failed: the answer may have been lost
      if (!saved) return { tell: 'That did not work. Try again.' };
      return { done: saved, tell: vins.length ? 'Updated successfully' : 'Select a vehicle' };
    },
  });

  constructor() {
    whenShownAgain(() => {
      // `vehicles` reads the fleet's list untracked, so this count is what makes it take a new
      // snapshot on a return, for example when it goes from 1 to 2.
      this.visits.update(visits => visits + 1);
      this.hirings.again();
    });
  }

  /**
   * Derived from the form's `vins`, so the form stays the one place that holds the selection.
   */
  protected readonly ticked = computed(() => new Set(this.form.at('vins').value()));

  /**
   * Both exports take the loaded rows, not the copies in `result`. They pass undefined while
   * nothing is loaded.
   */
  protected createPdf = () => this.files.pdf(this.hirings().value?.rows);
  protected exportToExcel = () => this.files.excel(this.hirings().value?.rows);
}
