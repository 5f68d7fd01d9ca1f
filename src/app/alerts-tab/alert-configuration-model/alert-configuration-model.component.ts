/*
 * Shows one form for three tasks: a new alert rule, a change to one rule, or a change to the rules
 * of one type on several vehicles. Inputs and the chosen type and unit determine `record`, the
 * values before any entry; the form lays the user's entries over it. `entries` reads both back,
 * limited to vehicles that can be reached, and feeds the checks, the deletion and `save`. Choosing
 * another type or unit recomputes `record`, so entries that no longer fit it have to be forgotten
 * at the same time.
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { storageVariable } from '../../../environments/environment';
import { ContactFields } from '../../components/contacts/contacts';
import { Field } from '../../components/field/field';
import { GroupList } from '../../components/group-tree/group-list';
import { groupListNodes } from '../../components/group-tree/nodes';
import { ChoiceField } from '../../components/record-form/choice';
import { type Form, recordForm } from '../../components/record-form/form';
import { RecordForm, type Removal } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { Segment } from '../../components/segment/segment';
import { SheetButton } from '../../components/sheet/sheet-button';
import { WeekDays } from '../../components/week-days/week-days';
import { isOfTank, isType } from '../../domain/alert-rules/types';
import { parsed, rowsOf } from '../../domain/reply';
import { type AlertConfigRow, type AlertTypeEntry, INTERVAL_UNITS } from '../../interfaces/alert-rules';
import { readingOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { Dialogs } from '../../services/dialogs';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { stored } from '../../services/stored';
import { TextPipe, Texts } from '../../services/texts';
import { treeRows } from '../../shared-mod/check-tree/tree';
import { RulesApi } from '../rules-api';
import { manyRefusals, ruleRefusals } from './checks';
import { FIRST_TYPE, manyRules, newRule, readRow, type RuleEntries } from './entries';
import { limitFields, ruleFields } from './fields';
import { capacityOf, shownQuantities } from './fuel';
import { findRule } from './find-rule';
import { FuelFields } from './fuel-fields';
import { rulesOf, vehiclesWith } from './many';
import { RuleSave } from './rule-save';
import { TypeCards } from './type-cards';

/** Adds an alert rule, changes one, or changes and deletes all of a type. */
@Component({
  selector: 'app-alert-configuration-model',
  imports: [
    ChoiceField,
    ContactFields,
    Field,
    FuelFields,
    GroupList,
    RecordForm,
    Segment,
    SheetButton,
    TextPipe,
    TypeCards,
    WeekDays,
  ],
  templateUrl: './alert-configuration-model.component.html',
  styleUrl: './alert-configuration-model.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AlertConfigurationModelComponent {
  private readonly api = inject(RulesApi);
  private readonly common = inject(CommonService);
  private readonly dialogs = inject(Dialogs);
  private readonly saver = inject(RuleSave);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  protected readonly phone = inject(AppPlatform).phone;

  readonly mode = input<'new' | 'edit' | 'multi'>('new');
  /** The rule to change. */
  readonly selectedRow = input<AlertConfigRow>();
  /** How that rule is deleted, if the list has no button for it. */
  readonly removal = input<Removal>();
  /** All listed rules. */
  readonly tabledata = input<readonly AlertConfigRow[]>([]);

  protected readonly many = computed(() => this.mode() === 'multi');
  /** The rule to change. */
  protected readonly row = storedRow<AlertConfigRow, RuleEntries>(
    () => (this.mode() === 'edit' ? this.selectedRow() : undefined),
    () => this.api.list(),
    (rows, row, sent) => findRule(rows, row, sent, this.tabledata()),
  );
  protected readonly title = computed(() => {
    if (this.many()) return 'Edit several alert rules';
    return this.row() ? 'Edit alert rule' : 'New alert rule';
  });

  private readonly known = stored('AlertsData');
  /**
   * An existing rule keeps its type, so it gets a single card. Spreading undefined is harmless, so
   * the card appears even if the stored types do not include it, and the rule's own spelling of
   * the type wins.
   */
  protected readonly cards = computed((): readonly AlertTypeEntry[] => {
    const entries = (rowsOf(parsed<AlertTypeEntry[]>(this.known(), [])) ?? []).filter(({ AlertType }) => AlertType);
    const type = this.row()?.alertType;
    return type ? [{ ...entries.find(({ AlertType }) => isType(AlertType, type)), AlertType: type }] : entries;
  });
  // Not part of the form: looking at another type or unit does not count as an unsaved change.
  private readonly type = signal(FIRST_TYPE);
  protected readonly fuelIn = signal<RuleEntries['fuelIn']>('Litre');
  protected readonly search = signal('');

  /** The company's vehicles in the order of the tree. */
  private readonly vehicles = computed(() => {
    const all = storageVariable.groupAndVin ?? [];
    const byId = new Map(all.map(vehicle => [vehicle.vin, vehicle]));
    // The tree's rows include groups, which the empty array drops. A row without children must
    // have a vin from `all` as its value, otherwise undefined would get into the list.
    return treeRows(groupListNodes(all)).flatMap(({ node }) => (node.children ? [] : byId.get(node.value)!));
  });
  /**
   * The ids of the vehicles that can be ticked: those with a listed rule. Undefined for a new rule, which can have any.
   */
  protected readonly only = computed(() => {
    // A rule that exists is tied to its one vehicle. With several rules the set depends on the
    // type, so it changes with the chosen card.
    const row = this.row();
    if (row) return new Set([row['Vehicle Details']]);
    return this.many() ? new Set(vehiclesWith(this.tabledata(), this.type())) : undefined;
  });
  /**
   * Goes through the fleet and not through the ids, so a vehicle that has a rule but has left the
   * fleet is dropped and the order of the tree is kept.
   */
  private readonly reached = computed(() => {
    const only = this.only();
    return only ? this.vehicles().filter(({ vin }) => only.has(vin)) : this.vehicles();
  });

  /** What the form shows before the user enters anything. */
  private readonly record = computed((): RuleEntries => {
    // `reached` holds at most the rule's own vehicle here, whose tank capacity is needed to show
    // quantities in the chosen unit. It is undefined if that vehicle has left the fleet.
    const row = this.row();
    const type = this.type();
    const fuelIn = this.fuelIn();
    if (row) return { ...readRow(row), ...shownQuantities(row, fuelIn, capacityOf(this.reached()[0])), fuelIn };
    // A new rule starts with the speed limit from the user's settings, as text, or empty if there
    // is none.
    if (!this.many()) return { ...newRule(type, String(this.session.settings().OverSpeed ?? '')), fuelIn };
    return manyRules(
      type,
      this.reached().map(({ vin }) => vin),
    );
  });
  /**
   * `record` must be declared above, as it is read at once. `check`, `missing` and `save` are
   * functions because they use `refused` and `entries`, which are declared below and read this
   * form. In `check`, `Object.fromEntries` keeps the last value for a repeated key, so the
   * reversed order lets the first refusal of a field win.
   */
  protected readonly form: Form<RuleEntries> = recordForm<RuleEntries>({
    stored: this.row,
    record: this.record,
    fields: entries => ruleFields(entries, this.many(), this.row()),
    check: () =>
      Object.fromEntries(
        this.refused()
          .toReversed()
          .map(({ at, enter }) => [at, enter]),
      ),
    // Names the first refusal, which is why the order in which the checks list them matters. The
    // general text is for a form that is incomplete without one.
    missing: () => this.refused()[0] ?? { tell: 'Please fill the required form' },
    adds: () => this.mode() === 'new',
    save: () => this.save(),
  });
  protected readonly ticked = computed(() => new Set(this.form.at('vins').value()));
  protected readonly chosen = computed(() => this.reached().filter(({ vin }) => this.ticked().has(vin)));
  /** What was entered, without vehicles that have left the fleet. */
  private readonly entries = computed(() => ({ ...this.form.entered(), vins: this.chosen().map(({ vin }) => vin) }));
  /**
   * A new rule has no `row`, so the second argument is undefined; for an existing one it is the
   * record before the changes.
   */
  private readonly refused = computed(() =>
    this.many() ? manyRefusals(this.entries()) : ruleRefusals(this.entries(), this.row() && this.record()),
  );

  protected readonly isFuel = computed(() => !this.many() && isOfTank(this.form.entered().type));
  protected readonly limits = computed(() => limitFields(this.form.entered(), this.many()));
  protected readonly units = INTERVAL_UNITS;

  protected readonly remove = computed((): Removal | undefined => {
    if (!this.many()) return this.removal();
    const { t, n, counted, list } = this.texts;
    // Counts listed rules and not vehicles, since the question has to tell how much will be
    // deleted.
    const count = rulesOf(this.tabledata(), this.type(), this.entries().vins).length;
    return {
      header: 'Are you sure?',
      subHeader: list([t(this.type()), `${n(count)} ${counted('rules', count)}`]),
      message: 'Do you want to delete your Record?. If you delete it, your changes will be lost.',
      // Returns the reason against deleting, or undefined if at least one vehicle is ticked.
      refuse: () => (this.chosen().length ? undefined : 'Please Select a Row to Delete'),
      run: () => this.saver.deletemulticonfigalt(this.type(), this.chosen()),
    };
  });

  constructor() {
    this.api.renderAlerts();
    // Runs again when the type or the listed rules change, and warns if no listed rule has the
    // type. `only` is defined whenever `many` is true. `untracked` keeps signals that the alert
    // reads from triggering the effect again.
    effect(() => {
      if (this.many() && !this.only()!.size)
        void untracked(() => this.common.presentAlert('Warning', "Sorry, you haven't configured the selected alert."));
    });
  }

  private async save() {
    if (!this.many()) return this.saver.configalert(this.entries(), this.chosen(), this.row());
    // a colleague may have changed some of the rules since the form was opened: what the user has left as it was must stay
    const rows = await readingOf(() => this.api.list());
    // If the fresh list cannot be read, nothing is saved, because the unchanged values would have
    // to come from outdated rules.
    return rows ? this.saver.multiconfigalt(this.entries(), rows) : { tell: 'failed' };
  }

  protected async openTypes() {
    // The sheet's code is loaded when it is first opened.
    const chosen = await this.dialogs.open(
      () => import('./type-sheet'),
      { entries: this.cards(), chosen: this.form.entered().type },
      'sheet',
    );
    // Closing the sheet without a choice leaves the type as it was.
    if (chosen) this.selectcard(chosen as AlertTypeEntry);
  }

  protected selectcard({ AlertType }: AlertTypeEntry) {
    // Choosing the current type again must not discard what was entered.
    if (isType(AlertType, this.form.entered().type)) return;
    this.type.set(AlertType);
    // A limit typed for the old type would mean something else for the new one. With several rules
    // the ticks go instead, as another type has rules on other vehicles, and a search left over
    // could hide these.
    this.form.forget(this.many() ? 'vins' : 'limit');
    if (this.many()) this.search.set('');
  }

  protected fuelTypeChecking(fuelIn: RuleEntries['fuelIn']) {
    this.fuelIn.set(fuelIn);
    // Both are shown in the chosen unit. A 40 typed as litres would otherwise stay and be taken
    // for 40 of the new unit, so the values are taken from `record` again.
    this.form.forget('level', 'quantity');
  }
}
