import { ChangeDetectionStrategy, Component, DestroyRef, inject, signal, viewChild } from '@angular/core';
import type { FieldOf } from '../../components/field/entry';
import { EntryInput, Field } from '../../components/field/field';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { RecordForm } from '../../components/record-form/record-form';
import { clock } from '../../domain/time';
import type { AccountRecord } from '../../interfaces/account';
import { Remembered } from '../../services/sessions/remembered';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { ForgotpassApi } from './forgotpass-api';
import { maskedMailbox } from './masked';

interface Entered {
  corpid: string;
  username: string;
  code: string;
  password: string;
  repetition: string;
}

/** The fields of each step. The step's name is the text on its button. */
const STAGES = {
  Submit: [
    { key: 'corpid', label: 'Company ID', kind: 'code', required: 'Enter the company ID', fill: 'organization' },
    { key: 'username', label: 'Username', kind: 'code', required: 'Enter the username', fill: 'username' },
  ],
  'ENTER OTP': [{ key: 'code', label: 'OTP', kind: 'digits', required: 'Please Enter a OTP', fill: 'one-time-code' }],
  'Change Password': [
    { key: 'password', label: 'New Password', kind: 'password', required: 'Enter the password', fill: 'new-password' },
    {
      key: 'repetition',
      label: 'Confirm Password',
      kind: 'password',
      required: 'Enter the password',
      fill: 'new-password',
    },
  ],
} satisfies Record<string, FieldOf<Entered>[]>;

const CODE_LIFE_S = 180;
const AWAY = { tell: 'The server cannot be reached. Try again in a moment.' };

/**
 * Sets a new password without the old one, in three steps: name the account, enter the code from the mail, choose the
 * password.
 */
@Component({
  selector: 'app-forgotpass-modal',
  imports: [DigitsPipe, EntryInput, Field, RecordForm, TextPipe],
  templateUrl: './forgotpass-modal.page.html',
  styleUrl: './forgotpass-modal.page.scss',
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ForgotpassModalPage {
  private readonly api = inject(ForgotpassApi);
  private readonly remembered = inject(Remembered);
  private readonly frame = viewChild.required<RecordForm<Entered>>(RecordForm);

  protected readonly stage = signal<keyof typeof STAGES>('Submit');
  protected readonly form = recordForm<Entered>({
    record: () => ({ corpid: '', username: '', code: '', password: '', repetition: '' }),
    fields: () => STAGES[this.stage()],
    check: ({ password, repetition }) =>
      password.trim() === repetition.trim() ? {} : { repetition: 'Password do not match!' },
    save: entered => this.steps[this.stage()](entered),
  });

  private readonly steps: Record<keyof typeof STAGES, (entered: Entered) => Promise<Outcome<Entered>>> = {
    Submit: entered => this.sendCode(entered),
    'ENTER OTP': entered => this.confirmCode(entered),
    'Change Password': entered => this.changePassword(entered),
  };
  private account?: AccountRecord;
  protected readonly mailbox = signal('');
  protected readonly timeLeft = signal(0);
  protected readonly clock = clock;
  private timer?: ReturnType<typeof setInterval>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearInterval(this.timer));
  }

  protected async resendCode() {
    await this.form.send(() => this.sendCode(this.form.entered()));
    this.frame().focusFirst();
  }

  private async sendCode(entered: Entered): Promise<Outcome<Entered>> {
    const reply = await this.api.sendCode(accountName(entered));
    if (typeof reply === 'string') {
      this.stage.set('Submit');
      return reply === 'away' ? AWAY : { tell: 'Please Enter a valid Details' };
    }
    this.account = reply;
    this.mailbox.set(maskedMailbox(reply.fax));
    this.form.at('code').set('');
    this.stage.set('ENTER OTP');
    this.startTimer();
    return {};
  }

  private async confirmCode(entered: Entered): Promise<Outcome<Entered>> {
    const outcome = await this.api.confirmCode(accountName(entered), entered.code);
    if (outcome === 'away') return AWAY;
    if (outcome === 'refused') return { tell: 'Enter a valid OTP which you recieved in your mail!', at: 'code' };
    clearInterval(this.timer);
    this.stage.set('Change Password');
    return {};
  }

  private async changePassword(entered: Entered): Promise<Outcome<Entered>> {
    const password = entered.password.trim();
    const saved = (await this.api.changePassword(this.account!, password)) === 'done';
    const { corpid: company, username: user } = accountName(entered);
    if (saved) void this.remembered.renew({ company, user, password });
    return { done: saved, tell: saved ? 'Password Changed Successfully!' : 'Try again after sometime.' };
  }

  /** Counts down by comparing times: phones stop timers while the user looks for the mail in another app. */
  private startTimer() {
    const end = Date.now() + CODE_LIFE_S * 1000;
    const tick = () => {
      this.timeLeft.set(Math.max(0, Math.round((end - Date.now()) / 1000)));
      if (!this.timeLeft()) clearInterval(this.timer);
    };
    clearInterval(this.timer);
    this.timer = setInterval(tick, 1000);
    tick();
  }
}

const accountName = ({ username, corpid }: Entered) => ({ username: username.trim(), corpid: corpid.trim() });
