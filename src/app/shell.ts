import { DOCUMENT, effect, inject, Injectable, Injector, untracked } from '@angular/core';
import { Router } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { filter } from 'rxjs';
import { missingAddresses } from '../environments/edition';
import { serverUrl } from '../environments/environment';
import { beginsWithLogin } from '../environments/way-in';
import { CommonService } from './services/common.service';
import { closeTopCover } from './services/covers';
import { whenLeaving } from './services/first-address';
import { PageForms } from './services/page-forms';
import { EditionOrigin } from './services/shell/edition-origin';
import { keepFocus } from './services/shell/kept-focus';
import { takeDoublePressForOne } from './services/shell/one-press';
import { focusPressed } from './services/shell/pressed-focus';
import { PageTrail } from './services/shell/page-trail';
import { nameSymbols } from './services/shell/symbol-names';
import { Host } from './services/platform/host';
import { Network } from './services/platform/network';
import { AppPlatform } from './services/platform/platform';
import { Overlays } from './services/overlays';
import { PAGE, Session } from './services/session';
import { Texts } from './services/texts';
import { TranslateConfigService } from './services/translate-config.service';
import { within } from './services/within';

/** On these pages, a phone's back button leaves the app. */
const OUTERMOST = [
  '',
  '/',
  '/tabs-login',
  '/tabs-login/members/login',
  '/tabs/members/dashboard',
  '/tabs/gridview/All',
  '/tabs-login/new-dashboard',
  '/student-dashboard',
];

/** The first screen appears after this time, even if its texts or the remembered login have not loaded yet. */
const LONGEST_WAIT_MS = 5000;

/**
 * After this time, Ionic's alerts and spinners are loaded in the background. If the connection is lost later, an alert
 * has to say so.
 */
const HEAD_START_MS = 3000;

/** iPhones zoom into a field with type below 16 px. This setting prevents that; users can still zoom by themselves. */
function keepScale(page: Document) {
  const view = page.querySelector<HTMLMetaElement>('meta[name=viewport]');
  if (view) view.content += ', maximum-scale=1';
}

/** What runs for all screens as long as the app is open. */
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
    effect(() => {
      if (this.session.active() && !this.session.shared()) untracked(() => void this.welcome());
    });
    const network = inject(Network);
    effect(() => {
      if (!network.online()) untracked(() => void this.common.networkChecker());
    });
    inject(Platform).backButton.subscribeWithPriority(10, () => this.goBack());
    const document = inject(DOCUMENT);
    if (inject(AppPlatform).ios) keepScale(document);
    nameSymbols(document);
    takeDoublePressForOne(document);
    focusPressed(document);
    inject(PageTrail);
    const forms = inject(PageForms);
    const router = inject(Router);
    keepFocus(document, router);
    whenLeaving(router, async () => !closeTopCover() && forms.mayLeave());
    const overlays = inject(Overlays);
    // if this fails, they load when they are first needed
    setTimeout(() => void overlays.load().catch(() => null), HEAD_START_MS);
  }

  /** Resolves when the first screen can be shown. */
  async start() {
    const link = this.origin.apply();
    const missing = missingAddresses(serverUrl);
    // without a server address, calls would send passwords to the web server that the page came from
    if (missing) throw new Error(missing);
    // if another address is typed over a share link, the app has to begin again
    if (link) addEventListener('hashchange', () => this.page.reload());
    await within(LONGEST_WAIT_MS, this.translate.setInitialAppLanguage({ login: beginsWithLogin() }));
    if (!link) this.common.companyInfo.pipe(filter(login => login !== '')).subscribe(login => this.origin.apply(login));
    else void import('./share-link').then(({ ShareLink }) => this.injector.get(ShareLink).open(link.id));
  }

  private async welcome() {
    this.injector.get((await import('./signed-in')).SignedIn);
  }

  private async goBack() {
    if (document.querySelector('ion-alert')) return; // the alert waits for its answer
    if (!OUTERMOST.includes(this.page.hash.slice(1))) return history.back();
    const { t } = this.texts;
    const question = { header: t('Exit'), message: t('Are you sure? You want to exit!') };
    if ((await this.common.ask({ ...question, buttons: ['Cancel', 'Ok'] })) === 'Ok') await this.host.exit();
  }
}
