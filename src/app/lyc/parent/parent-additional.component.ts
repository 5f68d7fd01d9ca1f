/*
 * Shows the form for one parent. A given parent is looked up among the stored ones and saved with
 * updateParent, a new one with addParent. If adding fails, the list of parents is read again to
 * see whether the number is taken, so that the user gets a reason at the right field.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import type { ParentListRow } from '../../interfaces/school';
import { answerOf } from '../../services/answer-of';
import { AS_WRITTEN } from '../as-written';
import { type ParentEntries, RecordsApi } from '../records-api';

const FIELDS: readonly FieldOf<ParentEntries>[] = [
  { key: 'parentFsName', label: 'First Name', required: 'Enter a name.', half: true },
  { key: 'parentLsName', label: 'Last Name', required: 'Enter a name.', half: true },
  {
    key: 'contactNo',
    label: 'Contact No',
    kind: 'digits',
    required: true,
    note: 'The parent signs in with these 10 digits',
    // Exactly ten digits pass: "1234567890" does, while "123456789" and "+1234567890" do not.
    check: typed => (/^\d{10}$/.test(typed) ? undefined : 'Enter 10 digits.'),
  },
  { key: 'fax', label: 'Email Address', kind: 'mail' },
  { key: 'address', label: 'Address', required: 'Enter an address.' },
  { key: 'city', label: 'City', half: true },
  { key: 'state', label: 'State', half: true },
  { key: 'pin', label: 'Pin Code', kind: 'phone', required: true },
];
/** These can't be changed for an existing parent: the server keeps the first value. */
const KEPT: readonly string[] = ['city', 'state', 'pin'];
/**
 * A locked field must not be required as well: if a stored parent had no pin, the user could
 * neither fill it in nor save.
 */
const LOCKED = FIELDS.map(field => (KEPT.includes(field.key) ? { ...field, required: false, locked: true } : field));

const NEW: ParentEntries = {
  parentFsName: '',
  parentLsName: '',
  contactNo: '',
  fax: '',
  address: '',
  city: '',
  state: '',
  pin: '',
};

/** Adds a parent, or changes the given one. */
@Component({
  selector: 'app-parent-additional',
  imports: [RecordForm],
  template: `<app-record-form [heading]="value() ? 'Edit parent' : 'Add parent'" [form]="form" />`,
  providers: [AS_WRITTEN],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ParentAdditionalComponent {
  private readonly api = inject(RecordsApi);
  readonly value = input<ParentListRow>();

  /**
   * The row is found by emailAddress, which is not the field labelled Email Address: that one is
   * stored as fax.
   */
  private readonly stored = storedRow(this.value, this.api.parents, 'emailAddress');
  protected readonly form = recordForm<ParentEntries>({
    stored: this.stored,
    record: () => this.stored() ?? NEW,
    fields: () => (this.value() ? LOCKED : FIELDS),
    save: async parent => {
      // With a stored row, the search for a taken number below is never reached.
      const old = this.stored();
      if (old) return firstValueFrom(this.api.updateParent(parent, old));
      const outcome = await firstValueFrom(this.api.addParent(parent));
      if (outcome.done) return outcome;
      // the usual reason: the parent has another child at the school
      const parents = await answerOf(this.api.parents());
      // The entry is text, but the row may hold a number, and 1234567890 === "1234567890" is false
      // without String. If no list arrives, this is undefined and the server's own outcome is
      // shown.
      const isThere = parents?.some(({ contactNo }) => String(contactNo) === parent.contactNo);
      return isThere ? { tell: 'A parent with this number is in the list already.', at: 'contactNo' } : outcome;
    },
  });
}
