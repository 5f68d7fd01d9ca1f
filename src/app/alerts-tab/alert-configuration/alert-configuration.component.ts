/*
 * Describes the table of alert rules to a generic register: how rows are read, named, shown,
 * exported, edited and removed. The register calls back into this description, and the component
 * answers with requests to the rules service or by opening the editor dialog. The rows of the
 * latest read are kept aside, because the editor needs the whole list as well as the selected row.
 * Deleting a rule also has the server's cache for that vehicle refreshed.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { map, tap } from 'rxjs';
import { app } from '../../../environments/environment';
import { freshGroups } from '../../components/group-tree/fresh-groups';
import { Icon } from '../../components/icon/icon';
import { Plate } from '../../components/plate/plate';
import type { Removal } from '../../components/record-form/record-form';
import type { Register } from '../../components/register/register';
import { RegisterView } from '../../components/register/register-view';
import { typeIcon } from '../../domain/alert-rules/types';
import { isWorkforce } from '../../domain/product-mode';
import { commaList } from '../../domain/text';
import type { AlertConfigRow } from '../../interfaces/alert-rules';
import { Dialogs } from '../../services/dialogs';
import { TextPipe } from '../../services/texts';
import { GridCell } from '../../shared-mod/data-grid/data-grid';
import { alike, ruleId, RulesApi } from '../rules-api';

const PEOPLE = 'Employee name';

/** The company's alert rules. */
@Component({
  selector: 'app-alert-configuration',
  imports: [GridCell, Icon, Plate, RegisterView, TextPipe],
  template: `
    <app-register [of]="rules">
      <ng-template gridCell="alertType" let-rule>
        <span class="type"><app-icon [name]="icon(rule.alertType)" />{{ rule.alertType | t }}</span>
      </ng-template>
      @if (!people) {
        <ng-template gridCell="Plate Number" let-rule>
          <app-plate size="s" [name]="rule['Plate Number']" />
        </ng-template>
      }
    </app-register>
  `,
  styles: `
    :host {
      display: grid;
      grid-template: minmax(0, 1fr) / minmax(0, 1fr);
      min-block-size: 0;
    }
    .type {
      display: flex;
      align-items: center;
      gap: 8px;
    }
    app-icon {
      font-size: 18px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertConfigurationComponent {
  private readonly api = inject(RulesApi);
  private readonly dialogs = inject(Dialogs);
  /**
   * Settled once from the build's environment. In workforce mode the column heading and the export
   * heading change, and the plate template is left out, so the name is not drawn as a number
   * plate.
   */
  protected readonly people = isWorkforce(app.entryPoint);
  protected readonly icon = typeIcon;

  /**
   * The rows of the latest read, replaced with each one and handed to the editor when a rule is
   * opened. An answer of null is kept as an empty list.
   */
  private listed: readonly AlertConfigRow[] = [];
  protected readonly rules: Register<AlertConfigRow> = {
    title: 'Alerts Configuration',
    // The rows are noted on their way through and reach the register unaltered, null included.
    read: () => this.api.list().pipe(tap(rows => (this.listed = rows ?? []))),
    id: ruleId,
    namedBy: ['alertType', 'Plate Number'],
    cards: ['Plate Number', 'alertType', 'Range', 'Interval (Minutes)', 'Time', 'Expiry', 'Email Address'],
    columns: [
      { head: 'Alert type', field: 'alertType', word: true },
      {
        head: this.people ? PEOPLE : 'Plate no',
        field: 'Plate Number',
      },
      { head: 'Alert interval', field: 'Interval (Minutes)', number: true },
      { head: 'Alert time', field: 'Time' },
      { head: 'Alert range', field: 'Range', number: true },
      { head: 'Expiry date', field: 'Expiry' },
      { head: 'Email address', field: 'Email Address', value: row => commaList(row['Email Address']) },
    ],
    // A selected row means editing, and none means a new rule. The kept rows are looked up when
    // the form opens, so the editor gets the latest list and not the empty one from construction.
    form: (selectedRow, removal) =>
      this.open(selectedRow ? { mode: 'edit', selectedRow, removal, tabledata: this.listed } : { mode: 'new' }),
    actions: [
      {
        label: 'Multi-edit',
        icon: 'copy-simple',
        newest: true,
        // Takes the rows the register hands over instead of the kept list; the first argument is
        // not needed.
        run: (_, tabledata) => this.open({ mode: 'multi', tabledata }),
      },
    ],
    remove: {
      // The result of alike includes the row itself, so a length of 1 means that no other rule is
      // affected and no warning is returned. With two speed rules of one user on the same vehicle
      // the length is 2, and the user is told that both will go.
      takes: ([row], all) =>
        alike(all, row).length > 1
          ? 'All rules of this type that the vehicle has from this user are deleted.'
          : undefined,
      // Names the owner of the rule explicitly. Without userId the rules service would use the
      // signed-in user, and a rule that belongs to someone else would not be the one requested.
      send: ([row]) =>
        this.api
          .delete({
            userId: row.User,
            alertType: row.alertType,
            alertVin: row['Vehicle Details'],
            plateNo: row['Plate Number'],
          })
          .pipe(
            tap(done => {
              // Runs while the value is still the plain boolean, before it is mapped to a message.
              // The refresh starts at once here, without the delay that is used after saving.
              if (done) this.api.refresh([row['Vehicle Details']]);
            }),
            map(saved => ({ done: saved, tell: saved ? 'successfully deleted' : 'Failed' })),
          ),
    },
    exports: [
      { head: 'Alert type', value: row => row.alertType },
      { head: this.people ? PEOPLE : 'Plate no', value: row => row['Plate Number'] },
      { head: 'Alert interval', value: row => row['Interval (Minutes)'], number: true },
      { head: 'Alert time', value: row => row.Time },
      { head: 'Alert range', value: row => row.Range, number: true },
      { head: 'Expiry date', value: row => row.Expiry },
      { head: 'Email address', value: row => commaList(row['Email Address']) },
    ],
    say: { empty: 'No alert rules yet', blank: '----' },
  };

  constructor() {
    freshGroups(); // for the rule editor
  }

  /**
   * An arrow function in a field, so that it keeps its 'this'. It is initialised after the
   * register description, which works because that description calls it only from callbacks. The
   * editor is imported on demand, when a dialog is first opened.
   */
  private open = (inputs: {
    mode: 'new' | 'edit' | 'multi';
    selectedRow?: AlertConfigRow;
    removal?: Removal;
    tabledata?: readonly AlertConfigRow[];
  }) =>
    this.dialogs.open(
      () => import('../alert-configuration-model/alert-configuration-model.component'),
      inputs,
      'sheet sheet--broad',
    );
}
