import { effect, inject, Injectable, Injector } from '@angular/core';
import { Router } from '@angular/router';
import type { AlertInput } from '@ionic/angular';
import { BehaviorSubject } from 'rxjs';
import type { CompanyInfoMessage } from '../interfaces/login';
import { closedByBack } from './covers';
import type { PdfExport } from './export/pdf-export';
import { androidBridge } from './platform/host';
import { Overlays } from './overlays';
import { Network } from './platform/network';
import { Spinner } from './spinner';
import { stored } from './stored';
import { Texts } from './texts';
import { Toasts } from './toasts';

/** Header and message are not translated here, the caller does that. Buttons are text keys, the main one last. */
export interface Question<Answer extends string = string> {
  header?: string;
  /** What it is about, such as a plate. */
  subHeader?: string;
  message?: string;
  buttons: readonly Answer[];
  /** A click beside the question closes it, and it resolves to null. */
  light?: boolean;
  /** The question closes by itself when this resolves. */
  until?: Promise<unknown>;
  /** Runs in the main button's click itself. Safari lets a page open a window only there, and not after an `await`. */
  opens?(): void;
  cssClass?: string;
}

/** Spinner, toasts, alerts and PDFs for every screen. Also announces logins and changes of the text's direction. */
@Injectable({ providedIn: 'root' })
export class CommonService {
  private readonly injector = inject(Injector);
  private readonly texts = inject(Texts);
  private readonly network = inject(Network);
  private readonly spinner = inject(Spinner);
  private readonly overlays = inject(Overlays);
  private readonly router = inject(Router);
  private readonly toasts = inject(Toasts);

  private offline = false;
  /** The words of the alerts that are on the screen, or on their way there. */
  private readonly asked = new Set<string>();

  /** The company's data from the last login; the empty text before it. */
  readonly companyInfo = new BehaviorSubject<CompanyInfoMessage | ''>('');
  /** The direction after a change of language; the empty text before it. */
  readonly updateLanguageDir = new BehaviorSubject<'' | 'ltr' | 'rtl'>('');

  private readonly customer = stored('dealerCustomer');
  /** The company that a dealer opens the fleet login for. */
  get companyId() {
    return this.customer()?.companyId;
  }
  set companyId(companyId: string | undefined) {
    this.customer.update(customer => ({ ...customer, companyId }));
  }
  get userId() {
    return this.customer()?.userId;
  }
  set userId(userId: string | undefined) {
    this.customer.update(customer => ({ ...customer, userId }));
  }
  /** The rows that the user's filter left in a report's grid. */
  filter?: readonly Readonly<Record<string, unknown>>[];

  constructor() {
    effect(() => {
      const direction = this.texts.dir();
      if (direction !== (this.updateLanguageDir.value || 'ltr')) this.updateLanguageDir.next(direction);
    });
  }

  updateLogo(info: CompanyInfoMessage) {
    this.companyInfo.next(info);
  }

  get isLoading() {
    return this.spinner.shown;
  }
  /** One spinner however often it is asked for; one `dismissLoader` ends it. */
  presentLoader = () => this.spinner.present();
  dismissLoader = () => this.spinner.dismiss();
  /** Shows the spinner until this answer, and all others that are waited for, have come. */
  waitFor = <T>(answer: Promise<T>) => this.spinner.waitFor(answer);
  /** A spinner that ends by itself. Not in use yet: part of the agreed interface. */
  showLoading = (duration = 8000) => this.spinner.showLoading(duration);
  /** Not in use yet: part of the agreed interface. */
  dismissLoading = () => this.spinner.dismissLoading();

  /** Says something for four seconds. `about` stands above it, for example a plate. */
  presentToast = (key: string, duration?: number, about?: string) => this.toasts.present(key, duration, about);
  /** Shows a toast about something that has only begun, such as "Please wait". The next toast replaces it. */
  askToWait = (key: string) => this.toasts.present(key, undefined, undefined, true);

  /** Tells something that the user has to confirm. Header and message are shown as they are. */
  async presentAlert(header: string, message: string) {
    await this.open({ header, message, buttons: ['OK'] });
  }

  /** Shows a question. Resolves to the key of the pressed button. */
  async ask<Answer extends string>(question: Question<Answer>): Promise<Answer | null> {
    const answer = await (await this.open(question))?.onDidDismiss();
    return question.buttons.find(button => button === answer?.role) ?? null;
  }

  /**
   * Shows a question with input fields. Once the main button or Enter is pressed, resolves to the typed values by the
   * fields' names. For radio buttons, resolves to the value of the chosen one, or to undefined.
   */
  async enter<Entries>(question: Question, inputs: AlertInput[]): Promise<Entries | null> {
    const alert = await this.open(question, inputs);
    if (!alert) return null;
    alert.addEventListener('keydown', ({ key, target }) => {
      if (key === 'Enter' && target instanceof HTMLInputElement)
        alert.querySelector<HTMLElement>('.alert-button:last-child')?.click();
    });
    alert.querySelector('input')?.focus();
    const { role, data } = await alert.onDidDismiss();
    return role === question.buttons.at(-1) ? data?.values : null;
  }

  /** Says that there is no connection, until there is one. */
  async networkChecker() {
    if (this.isLoading) void this.spinner.end();
    if (this.offline) return;
    this.offline = true;
    const { t } = this.texts;
    try {
      do {
        await this.ask({
          header: t(' Connection Error'),
          message: t('Please check your internet connection'),
          buttons: ['Connected'],
          until: new Promise(resolve => addEventListener('online', resolve, { once: true })),
        });
      } while (!this.network.online());
    } catch {
      void this.presentToast('Please check your internet connection'); // Ionic's alert could not be loaded
    } finally {
      this.offline = false;
    }
  }

  /** Shows an alarm. The Android app plays a sound until it is closed. */
  async alarmPopup(header: string, message: string) {
    const alert = await this.open({ header, message, buttons: ['OK'], light: true, cssClass: 'custom-popup' });
    if (await alert?.onDidDismiss()) androidBridge().stopMediaPlayer?.();
  }

  /** Opens an alert. While one with the same words is open, further calls return undefined. */
  private async open({ buttons, light = false, until, opens, ...texts }: Question, inputs: AlertInput[] = []) {
    const words = [texts.header, texts.subHeader, texts.message].join('\n');
    if (this.asked.has(words)) return undefined;
    this.asked.add(words);
    const forget = () => this.asked.delete(words);
    try {
      const { alerts } = await this.overlays.load();
      const alert = await alerts.create({
        ...texts,
        inputs,
        backdropDismiss: light,
        buttons: buttons.map(role => ({
          text: this.texts.t(role),
          role,
          ...(opens && role === buttons.at(-1) && { handler: opens }),
        })),
      });
      const uncover = closedByBack(this.router, () => alert.dismiss());
      void alert.onWillDismiss().then(() => {
        uncover();
        forget();
      });
      await alert.present();
      // Ionic names an alert after its header: without one, screen readers would have no name for it
      if (!texts.header) alert.querySelector('[role=alertdialog]')?.setAttribute('aria-label', words.trim());
      // Ionic lets Escape close only alerts that a tap beside them closes, too
      const dismiss = ({ key }: KeyboardEvent) => {
        if (key === 'Escape') void alert.dismiss();
      };
      if (buttons.length) alert.addEventListener('keydown', dismiss);
      void until?.then(() => alert.dismiss());
      return alert;
    } catch (error) {
      forget();
      throw error;
    }
  }

  createPdf: PdfExport['createPdf'] = async (...table) => (await this.pdf()).createPdf(...table);
  downloadPdfReports: PdfExport['downloadPdfReports'] = async (...table) =>
    (await this.pdf()).downloadPdfReports(...table);
  /** Not in use yet: part of the agreed interface. */
  downloadpdfMobile: PdfExport['downloadpdfMobile'] = async (...file) => (await this.pdf()).downloadpdfMobile(...file);

  /** Loads font and PDF writer with the first export. */
  private async pdf() {
    return this.injector.get((await import('./export/pdf-export')).PdfExport);
  }
}
