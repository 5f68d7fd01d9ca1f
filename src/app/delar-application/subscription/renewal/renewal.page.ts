import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { FieldOf } from '../../../components/field/entry';
import { recordForm } from '../../../components/record-form/form';
import { RecordForm } from '../../../components/record-form/record-form';
import { sameDayNextYear } from '../../../domain/time';
import { afterToday } from '../../../domain/validation';
import { answerOf } from '../../../services/answer-of';
import { RenewalApi } from './renewal-api';

interface Renewal {
  imeiNo: string;
  todayDate: string;
}

const FIELDS: readonly FieldOf<Renewal>[] = [
  { key: 'imeiNo', label: 'IMEI No', kind: 'digits', required: true, locked: true },
  {
    key: 'todayDate',
    label: 'New expiry date',
    kind: 'date',
    required: true,
    check: day => afterToday(day, new Date()),
  },
];

/** Renews a device's service: for a year from today, unless the user chooses another day. */
@Component({
  selector: 'app-renewal',
  imports: [RecordForm],
  template: `<app-record-form heading="Subscription renewal" action="Submit" [form]="form" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RenewalPage {
  private readonly api = inject(RenewalApi);

  /** The device's IMEI number. */
  readonly value = input('');
  /** Called with the new date, so that the list behind this dialog can show it. */
  readonly renewed = input<(day: string) => void>();

  protected readonly form = recordForm<Renewal>({
    record: () => ({ imeiNo: this.value(), todayDate: sameDayNextYear(new Date()) }),
    fields: () => FIELDS,
    missing: 'Please complete the form',
    save: async ({ imeiNo, todayDate }) => {
      const saved = await answerOf(this.api.renew(imeiNo, todayDate), false);
      if (saved) this.renewed()?.(todayDate);
      return { done: saved, tell: saved ? 'Successfully Updated' : 'Please tryagain' };
    },
  });
}
