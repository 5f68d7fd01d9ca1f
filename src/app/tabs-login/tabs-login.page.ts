import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Router, RouterOutlet } from '@angular/router';
import { app } from '../../environments/environment';
import { settings } from '../../environments/settings';
import { Icon } from '../components/icon/icon';
import { Segment } from '../components/segment/segment';
import { Device } from '../services/platform/platform';
import { Screens } from '../services/screens';
import { PAGE } from '../services/session';
import { TextPipe, Texts } from '../services/texts';
import { TranslateConfigService } from '../services/translate-config.service';
import { Arrival } from './arrival';

const LANGUAGES = { en: { code: 'en', name: 'English' }, ar: { code: 'ar', name: 'العربية' } } as const;
const KINDS = {
  User: '/tabs-login/members/login',
  Dealer: '/tabs-login/dealarlogin/login',
  Parent: '/tabs-login/parent/login',
};
type Kind = keyof typeof KINDS;

/** The way in: the edition's picture and logo around the form of each kind of login. */
@Component({
  selector: 'app-tabs-login',
  imports: [Icon, RouterOutlet, Segment, TextPipe],
  templateUrl: './tabs-login.page.html',
  styleUrl: './tabs-login.page.scss',
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TabsLoginPage {
  private readonly router = inject(Router);
  protected readonly translate = inject(TranslateConfigService);
  private readonly texts = inject(Texts);
  protected readonly device = inject(Device);
  private readonly screens = inject(Screens);
  protected readonly edition = app;

  protected readonly ready = signal(false);
  protected readonly kinds = (Object.keys(KINDS) as Kind[]).filter(kind => this.screens.leads(KINDS[kind]));
  protected readonly kind = computed(() => this.kinds.find(kind => KINDS[kind] === this.screens.here()) ?? 'User');
  protected readonly store = settings.storeLinks?.[site(inject(PAGE).href)];
  protected readonly other = computed(() => LANGUAGES[this.texts.lang() === 'ar' ? 'en' : 'ar']);
  /** A logo may hold a form of its own for right-to-left pages. */
  protected readonly logo = computed(
    () => app.loginLogo && app.loginImgUrl && `${app.loginImgUrl}#${this.texts.dir()}`,
  );
  protected readonly background = computed(() => app.bgImage && `url("${app.bgImage}")`);

  constructor() {
    void inject(Arrival)
      .prepare()
      .then(() => this.ready.set(true));
  }

  protected changeModule(kind: Kind) {
    void this.router.navigateByUrl(KINDS[kind], { skipLocationChange: true });
  }
}

/** The host of an address, with its port and folder. */
const site = (href: string) => href.replace(/^.*?:\/\//, '').replace(/\/?(#.*)?$/, '');
