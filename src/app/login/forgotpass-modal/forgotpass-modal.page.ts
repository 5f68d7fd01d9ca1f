import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  signal,
} from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import { Field } from '../../components/field/field';
import { Sheet } from '../../components/sheet/sheet';
import { digitsOf } from '../../domain/text';
import type { AccountRecord } from '../../interfaces/account';
import { CommonService } from '../../services/common.service';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { ForgotpassApi } from './forgotpass-api';
import { maskedMailbox } from './masked';

/** What the one button does, and says. */
type Stage = 'Submit' | 'ENTER OTP' | 'Change Password';

const CODE_LIFE_S = 180;

/** Sets a new password without the old one: name the account, enter the mailed code, choose the password. */
@Component({
  selector: 'app-forgotpass-modal',
  imports: [DigitsPipe, Field, Sheet, TextPipe],
  templateUrl: './forgotpass-modal.page.html',
  styleUrl: './forgotpass-modal.page.scss',
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ForgotpassModalPage {
  private readonly api = inject(ForgotpassApi);
  private readonly common = inject(CommonService);
  private readonly modals = inject(ModalController);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly stage = signal<Stage>('Submit');
  protected readonly username = signal('');
  protected readonly corpid = signal('');
  protected readonly code = signal('');
  protected readonly password = signal('');
  protected readonly repetition = signal('');

  private readonly account = signal<AccountRecord | null>(null);
  protected readonly mailbox = signal('');
  protected readonly timeLeft = signal(0);
  protected readonly clock = computed(() => {
    const seconds = this.timeLeft() % 60;
    return `${(this.timeLeft() - seconds) / 60}:${String(seconds).padStart(2, '0')}`;
  });
  protected readonly digitsOf = digitsOf;
  private timer?: ReturnType<typeof setInterval>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearInterval(this.timer));
    afterRenderEffect(() => {
      this.stage();
      this.account(); // another code was sent
      this.focusEmpty();
    });
  }

  /** Before it is in view, nothing in it takes the focus. */
  ionViewDidEnter() {
    this.focusEmpty();
  }

  protected async submitPass(event: Event) {
    event.preventDefault();
    if (this.common.isLoading) return;
    if (this.stage() === 'Submit') await this.sendCode();
    else if (this.stage() === 'ENTER OTP') await this.confirmCode();
    else await this.changePassword();
  }

  protected async sendCode() {
    const account = this.accountName();
    if (!account.username || !account.corpid) return this.focusEmpty();
    const reply = await this.common.waitFor(this.api.sendCode(account));
    if (typeof reply === 'string') {
      this.stage.set('Submit');
      return reply === 'away' ? this.tellAway() : this.common.presentToast('Please Enter a valid Details');
    }
    this.account.set(reply);
    this.mailbox.set(maskedMailbox(reply.fax));
    this.code.set('');
    this.stage.set('ENTER OTP');
    this.startTimer();
  }

  private async confirmCode() {
    const code = this.code().trim();
    if (!code) return this.common.presentToast('Please Enter a OTP');
    const outcome = await this.common.waitFor(this.api.confirmCode(this.accountName(), code));
    if (outcome === 'away') return this.tellAway();
    if (outcome === 'refused') return this.common.presentToast('Enter a valid OTP which you recieved in your mail!');
    clearInterval(this.timer);
    this.stage.set('Change Password');
  }

  private async changePassword() {
    const password = this.password().trim();
    if (password !== this.repetition().trim()) return this.common.presentToast('Password do not match!');
    if (!password) return this.focusEmpty();
    const outcome = await this.common.waitFor(this.api.changePassword(this.account()!, password));
    if (outcome !== 'done') return this.common.presentToast('Try again after sometime.');
    await this.common.presentToast('Password Changed Successfully!');
    await this.modals.dismiss();
  }

  private accountName = () => ({ username: this.username().trim(), corpid: this.corpid().trim() });

  private tellAway = () => this.common.presentToast('The server cannot be reached. Try again in a moment.');

  /** Counts by the clock: a phone stops its timers while its user looks for the mail. */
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

  private focusEmpty() {
    const inputs = [...this.host.querySelectorAll('input')];
    inputs.find(({ value }) => !value.trim())?.focus();
  }
}
