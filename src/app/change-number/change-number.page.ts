import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { typed } from '../components/field/entry';
import { PageFrame } from '../components/page-frame/page-frame';
import { CommonService } from '../services/common.service';
import { Session } from '../services/session';
import { Remembered } from '../services/sessions/remembered';
import { Texts, TextPipe } from '../services/texts';
import { ChangeNumberApi } from './change-number-api';

/** Replaces the phone number that signs in. */
@Component({
  selector: 'app-change-number',
  imports: [PageFrame, TextPipe],
  template: `
    <app-frame title="Change number">
      <form class="card" (submit)="$event.preventDefault(); changeNumber(old.value, next.value)">
        <label class="f">
          <span>{{ 'Old phone number' | t }}</span>
          <input #old class="in" type="tel" dir="ltr" autocomplete="off" (input)="read(old)" />
        </label>
        <label class="f">
          <span>{{ 'New phone number' | t }}</span>
          <input #next class="in" type="tel" dir="ltr" autocomplete="off" (input)="read(next)" />
        </label>
        <button type="submit" class="btn btn--l btn--ink">{{ 'Change number' | t }}</button>
      </form>
    </app-frame>
  `,
  styles: `
    form {
      display: grid;
      gap: 14px;
      max-inline-size: 420px;
      margin: 14px;
      padding: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ChangeNumberPage {
  private readonly api = inject(ChangeNumberApi);
  private readonly common = inject(CommonService);
  private readonly remembered = inject(Remembered);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** Digits as the login page reads them. */
  protected read = (field: HTMLInputElement) => (field.value = typed('phone').read!(field.value));

  protected async changeNumber(old: string, next: string) {
    const fault = faultOf(old, next, this.session.user());
    return fault ? this.tell('Phone_Number', fault) : this.presentAlertConfirm(old, next);
  }

  private async presentAlertConfirm(companyId: string, changedNo: string) {
    const { t } = this.texts;
    const answer = await this.common.ask({
      header: t('Confirm!'),
      message: t('Are you sure? you want to change your number?'),
      buttons: ['Cancel', 'Okay'],
    });
    if (answer !== 'Okay') return;
    const reply = await this.common.waitFor(this.api.change(companyId, changedNo));
    if (reply === 'Already Exist')
      return this.tell('Failure', 'It seems you have already used this number as a new number.');
    if (reply !== 'Updated Successfully') return this.tell('Error', 'Try again after sometime');
    if (this.remembered.login.compName === companyId) await this.remembered.write(null);
    const says = ['Success', 'Your Number is updated successfully and you can login with your new number.'] as const;
    await this.session.end({ silent: true, says });
  }

  private tell = (header: string, message: string) =>
    this.common.presentAlert(this.texts.t(header), this.texts.t(message));
}

/** What to tell about two numbers, of which the old one has to be the account's. */
function faultOf(old: string, next: string, account: string): string | undefined {
  if (!old) return 'Please enter old phone number';
  if (!next) return 'Please enter new phone number';
  if (old !== account) return 'Please enter valid old phone number';
  return next === old ? 'Old phone number should not be same as new phone number' : undefined;
}
