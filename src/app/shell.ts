import { DOCUMENT, effect, inject, Injectable, Injector, untracked } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { filter } from 'rxjs';
import { CommonService } from './services/common.service';
import { EditionOrigin } from './services/shell/edition-origin';
import { nameSymbols } from './services/shell/symbol-names';
import { Host } from './services/platform/host';
import { Network } from './services/platform/network';
import { PAGE, Session } from './services/session';
import { Texts } from './services/texts';
import { TranslateConfigService } from './services/translate-config.service';

/** From these addresses the phone's back button leaves the app. */
const OUTERMOST = [
  '',
  '/',
  '/tabs-login',
  '/tabs-login/members/login',
  '/tabs/members/dashboard',
  '/tabs/gridview/All',
];

/** What runs beside every screen, from the start of the app to its end. */
@Injectable({ providedIn: 'root' })
export class Shell {
  private readonly common = inject(CommonService);
  private readonly host = inject(Host);
  private readonly injector = inject(Injector);
  private readonly origin = inject(EditionOrigin);
  private readonly page = inject(PAGE);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly translate = inject(TranslateConfigService);

  constructor() {
    effect(() => this.session.active() && !this.session.shared() && untracked(() => void this.welcome()));
    const network = inject(Network);
    effect(() => network.online() || untracked(() => void this.common.networkChecker()));
    inject(Platform).backButton.subscribeWithPriority(10, () => this.goBack());
    nameSymbols(inject(DOCUMENT));
  }

  /** Ends when the first screen can be shown. */
  async start() {
    const link = this.origin.apply();
    // The page loads anew for a link that is typed into it, and for whatever is typed over one.
    addEventListener('hashchange', () => (link || this.page.hash.startsWith('#/tracking/')) && this.page.reload());
    await this.translate.setInitialAppLanguage();
    if (!link) this.common.companyInfo.pipe(filter(login => login !== '')).subscribe(login => this.origin.apply(login));
    else void import('./share-link').then(({ ShareLink }) => this.injector.get(ShareLink).open(link.id));
  }

  private async welcome() {
    this.injector.get((await import('./signed-in')).SignedIn);
  }

  private async goBack() {
    if (document.querySelector('ion-alert')) return; // it waits for its answer
    if (!OUTERMOST.includes(this.page.hash.slice(1))) return history.back();
    const { t } = this.texts;
    const question = { header: t('Exit'), message: t('Are you sure? You want to exit!') };
    if ((await this.common.ask({ ...question, buttons: ['Cancel', 'Ok'] })) === 'Ok') await this.host.exit();
  }
}
