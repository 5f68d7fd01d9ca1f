/*
 * Looks up a device or a customer by one number and lists the records found. The mode decides the
 * label, the kind, the hint and the greatest length of the field, but the request depends on the
 * length of the number that was entered. A change of mode and a new search both empty the list
 * first, so an old result does not stand beside a new question.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Field, EntryInput } from '../../components/field/field';
import type { Fact } from '../../components/found-records/facts';
import { FoundRecords } from '../../components/found-records/found-records';
import { PageFrame } from '../../components/page-frame/page-frame';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { Segment } from '../../components/segment/segment';
import { answerOf } from '../../services/answer-of';
import { TextPipe } from '../../services/texts';
import { whenShown } from '../../services/while-shown';
import { LookUpApi } from '../found-records/look-up-api';

/**
 * The keys serve as the choices of the segment and as the label of the field, so renaming one
 * changes what the user reads.
 */
const MODES = {
  'Imei Number': { kind: 'digits', hint: 'Enter the Imei Number ', longest: 15 },
  'Mobile Number': { kind: 'phone', hint: 'Enter the Mobile Number ', longest: 10 },
} as const;
type Mode = keyof typeof MODES;
const IMEI_LENGTH = 15;

interface Search {
  commonNumber: string;
}

/** What the server knows about a device, by its IMEI, or about a customer, by a telephone number. */
@Component({
  selector: 'app-check-imei',
  imports: [EntryInput, Field, FormSubmit, FoundRecords, PageFrame, Segment, TextPipe],
  template: `
    <app-frame heading="checkImei">
      <div class="look-up">
        <form class="card" [appForm]="form">
          <app-segment class="seg--l" [choices]="modes" [chosen]="mode()" (chosenChange)="turn($event)" />
          <app-field [at]="form.at('commonNumber')">
            <input appEntry class="in" [maxLength]="longest()" />
          </app-field>
          <button type="submit" class="btn btn--l btn--ink">{{ 'Search' | t }}</button>
        </form>
        <app-found-records [records]="found()" />
      </div>
    </app-frame>
  `,
  styleUrl: '../../components/found-records/look-up.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CheckImeiPage {
  private readonly api = inject(LookUpApi);

  protected readonly modes = Object.keys(MODES) as Mode[];
  protected readonly mode = signal<Mode>('Imei Number');
  protected readonly longest = () => MODES[this.mode()].longest;
  protected readonly found = signal<readonly (readonly Fact[])[]>([]);

  protected readonly form = recordForm<Search>({
    record: () => ({ commonNumber: '' }),
    fields: () => {
      const { kind, hint } = MODES[this.mode()];
      return [{ key: 'commonNumber', label: this.mode(), kind, hint, required: true }];
    },
    save: ({ commonNumber }) => this.search(commonNumber),
  });

  constructor() {
    // Without this, a page that is kept while another one is open would come back with the result
    // of the earlier visit.
    whenShown(() => this.found.set([]));
  }

  protected turn(mode: Mode) {
    this.mode.set(mode);
    this.found.set([]);
    // The limit on the input restricts typing, not a value that is already there: a 15-digit IMEI
    // would otherwise stay in a field meant for 10.
    this.form.reset();
  }

  /** Searches by IMEI if the number has the length of one, and otherwise by telephone number. */
  private async search(number: string): Promise<Outcome<Search>> {
    // The mode plays no part here: 865201000210001 has 15 characters and goes to imei, while 0551
    // goes to contact even when "Imei Number" is chosen.
    const isImei = number.length === IMEI_LENGTH;
    this.found.set([]);
    const found = await answerOf(isImei ? this.api.imei(number) : this.api.contact(number));
    // Null means failure and returns before the reset, so the number stays in the field for
    // another try. An empty list is truthy and goes on to the "not available" message.
    if (!found) return { tell: 'Something went wrong' };
    this.found.set(found);
    this.form.reset();
    if (found.length) return {};
    return { tell: isImei ? 'Imei not available' : 'Mobile number not available' };
  }
}
