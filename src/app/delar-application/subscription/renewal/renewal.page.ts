import { ChangeDetectionStrategy, Component, inject, input, linkedSignal } from '@angular/core';
import type { FieldOf } from '../../../components/field/entry';
import { recordForm } from '../../../components/record-form/form';
import { RecordForm } from '../../../components/record-form/record-form';
import { sameDayNextYear } from '../../../domain/time';
import { afterToday } from '../../../domain/validation';
import { answerOf, readingOf } from '../../../services/answer-of';
import { CommonService } from '../../../services/common.service';
import { oneAtATime } from '../../../services/one-at-a-time';
import { Texts } from '../../../services/texts';
import { DeviceListApi } from '../device-list-api';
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

/** No service is paid for longer. */
const LAST_DAY = '2099-12-31';

/** Renews a device's service: for a year from today, unless the user chooses another day. */
@Component({
  selector: 'app-renewal',
  imports: [RecordForm],
  template: `<app-record-form heading="Subscription renewal" action="Submit" [form]="form" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class RenewalPage {
  private readonly api = inject(RenewalApi);
  private readonly lists = inject(DeviceListApi);
  private readonly common = inject(CommonService);
  private readonly texts = inject(Texts);
  private readonly once = oneAtATime();

  /** The device's IMEI number. */
  readonly value = input('');
  /** The day until which the device's service is paid, as the list behind this dialog shows it. */
  readonly paidUntil = input('');
  /** Called with a newer date, so that the list behind this dialog can show it. */
  readonly renewed = input<(day: string) => void>();
  /** The day until which the service is paid, as the server has last told it. */
  private readonly lastTold = linkedSignal(this.paidUntil);

  protected readonly form = recordForm<Renewal>({
    record: () => ({ imeiNo: this.value(), todayDate: sameDayNextYear(new Date()) }),
    fields: () => FIELDS,
    missing: 'Please complete the form',
    settle: async ({ todayDate }) => !!(await this.once(() => this.mayEnd(todayDate))),
    save: async ({ imeiNo, todayDate }) => {
      const saved = await answerOf(this.api.renew(imeiNo, todayDate), false);
      if (saved) this.renewed()?.(todayDate);
      return { done: saved, tell: saved ? 'Successfully Updated' : 'Please tryagain' };
    },
  });

  /** Asks before a service ends earlier than it would without the renewal. */
  private async mayEnd(day: string) {
    const { t, n } = this.texts;
    const line = (label: string, date: string) => `${t(label)}: \u2068${n(date)}\u2069`;
    const until = await this.paidNow(day);
    if (until === null) {
      const question = { header: t('The data did not load'), message: line('New expiry date', day) };
      return (await this.common.ask({ ...question, buttons: ['Cancel', 'Submit'] })) === 'Submit';
    }
    const [paid = ''] = /^\d{4}-\d\d-\d\d/.exec(until) ?? [];
    if (day >= paid) return true;
    const answer = await this.common.ask({
      header: t('Shorten this service?'),
      subHeader: line('Expires on', paid),
      message: line('New expiry date', day),
      buttons: ['Cancel', 'Shorten'],
    });
    return answer === 'Shorten';
  }

  /**
   * The day until which the service is paid now: somebody else may have renewed it. If the server does not list the
   * device among those that expire on `day` or later, it is the last known one. Null if the list did not load.
   */
  private async paidNow(day: string) {
    const later = readingOf(() => this.lists.expiring({ from: day, to: LAST_DAY }));
    const devices = await this.common.waitFor(later);
    if (!devices) return null;
    const device = devices.find(({ imeiNo }) => String(imeiNo) === this.value());
    if (device?.warrantyExpiryDate) {
      this.lastTold.set(device.warrantyExpiryDate);
      this.renewed()?.(device.warrantyExpiryDate);
    }
    return this.lastTold();
  }
}
