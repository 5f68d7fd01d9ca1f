import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { Router, RouterOutlet } from '@angular/router';
import { app } from '../../environments/environment';
import { settings } from '../../environments/settings';
import { loadLetters } from '../../environments/way-in';
import { Icon } from '../components/icon/icon';
import { focusFirst } from '../components/record-form/focus';
import { Segment } from '../components/segment/segment';
import { CommonService } from '../services/common.service';
import { AppPlatform } from '../services/platform/platform';
import { Screens } from '../services/screens';
import { PAGE } from '../services/session';
import { LOGINS } from '../services/sessions/kinds';
import { stored } from '../services/stored';
import { TextPipe, Texts } from '../services/texts';
import { TranslateConfigService } from '../services/translate-config.service';
import { within } from '../services/within';
import { ARABIC_WORD } from './arabic-word';
import { Arrival } from './arrival';

const LANGUAGES = { en: { code: 'en', name: 'English' }, ar: { code: 'ar', name: 'العربية' } } as const;
const KINDS = { User: LOGINS.fleet, Dealer: LOGINS.dealer, Parent: LOGINS.parent };
type Kind = keyof typeof KINDS;

const LONGEST_WAIT_MS = 1000;

/** Resolves when the font for this language has loaded: the form would otherwise move when it comes. */
const letters = (lang: string) => within(LONGEST_WAIT_MS, loadLetters(lang));

/** The frame of all login pages, with the edition's picture and logo. */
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
  private readonly translate = inject(TranslateConfigService);
  private readonly texts = inject(Texts);
  protected readonly platform = inject(AppPlatform);
  private readonly screens = inject(Screens);
  protected readonly edition = app;
  protected readonly arabic = ARABIC_WORD;

  protected readonly ready = signal(false);
  protected readonly kinds = (Object.keys(KINDS) as Kind[]).filter(kind => this.screens.leads(KINDS[kind]));
  protected readonly kind = computed(() => this.kinds.find(kind => KINDS[kind] === this.screens.here()) ?? 'User');
  protected readonly store = settings.storeLinks?.[site(inject(PAGE).href)];
  protected readonly other = computed(() => LANGUAGES[this.texts.lang() === 'ar' ? 'en' : 'ar']);
  /** The logo's address. The part after "#" can choose a version for right-to-left pages. */
  protected readonly logo = computed(
    () => app.loginLogo && app.loginImgUrl && `${app.loginImgUrl}#${this.texts.dir()}`,
  );
  protected readonly background = computed(() => app.bgImage && `url("${app.bgImage}")`);

  private readonly injector = inject(Injector);
  private readonly forms = viewChild.required<ElementRef<HTMLElement>>('forms');
  private form?: Element | null;

  constructor() {
    const common = inject(CommonService);
    const farewell = stored('farewell')(); // read it now: `Arrival` deletes it
    void Promise.all([inject(Arrival).prepare(), letters(this.texts.lang())]).then(() => {
      this.ready.set(true);
      this.fetchForms();
      this.focus();
      const [header, message] = farewell?.map(this.texts.t) ?? [];
      if (message) void common.presentAlert(header, message);
    });
  }

  protected enter() {
    this.form?.remove();
    this.focus();
  }

  /**
   * When the next page loads, the router removes the form, but this page is still in view. So the form is put back
   * until the next page covers it.
   */
  protected leave() {
    if (this.form) this.forms().nativeElement.append(this.form);
  }

  /** Whoever chooses another kind of login would otherwise still see the old form, and type into it. */
  private fetchForms() {
    void Promise.allSettled(this.kinds.map(kind => this.screens.at(KINDS[kind])?.load()));
  }

  /** Waits for the letters of the other language: the page would show others for a moment. */
  protected async turn(lang: 'en' | 'ar') {
    await letters(lang);
    await this.translate.setLanguage(lang);
  }

  protected changeModule(kind: Kind) {
    void this.router.navigateByUrl(KINDS[kind], { skipLocationChange: true });
  }

  private focus() {
    const read = () => {
      this.form = this.forms().nativeElement.querySelector('router-outlet + *');
      // with the arrow keys, the user may want to go on to the next kind of login
      const choosing = document.activeElement?.matches('[type=radio]:focus-visible');
      // not on a phone: its keyboard would cover the page
      if (this.platform.desktop && this.ready() && !choosing) focusFirst(this.forms().nativeElement);
    };
    afterNextRender({ read }, { injector: this.injector });
  }
}

/** The host of an address, with port and folder. */
const site = (href: string) => href.replace(/^.*?:\/\//, '').replace(/\/?(#.*)?$/, '');
