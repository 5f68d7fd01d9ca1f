import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type Login, LoginForm } from '../../components/login-form/login-form';
import type { Outcome } from '../../components/record-form/form';
import { CommonService } from '../../services/common.service';
import { Dealer } from '../../services/sessions/dealer';
import { Remembered } from '../../services/sessions/remembered';

interface RememberedDealer {
  userId: string;
  password: string;
  companyId: string;
  checked: boolean;
}
const ENTRY = 'remValuedealer';

/** Where dealers sign in. */
@Component({
  selector: 'app-login',
  imports: [LoginForm],
  template: `<app-login-form [known]="known()" [signIn]="signIn" nameless="User id and password is empty" />`,
  host: { '(input)': 'prepare()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class LoginPage {
  private readonly common = inject(CommonService);
  private readonly dealer = inject(Dealer);
  private readonly nav = inject(NavController);
  private readonly remembered = inject(Remembered);

  protected readonly known = signal<Partial<Login> & { checked?: boolean }>({});

  constructor() {
    void this.remembered
      .recall<RememberedDealer>(ENTRY)
      .then(({ companyId = '', userId = '', password = '', checked }) =>
        this.known.set({ company: companyId.trim(), user: userId.trim(), password: password.trim(), checked }),
      );
  }

  /** Loads the first page in the background as soon as the user begins to type. */
  protected prepare() {
    void Promise.allSettled([import('../new-dashboard/new-dashboard.page'), import('../../signed-in')]);
  }

  protected readonly signIn = async (typed: Login, remember: boolean): Promise<Outcome<Login>> => {
    const [company, user, password] = [typed.company, typed.user, typed.password].map(text => text.trim());
    const record = await this.dealer.check({ company, user, password });
    if ('tell' in record) return { tell: record.tell };
    this.dealer.begin(record, password);
    this.common.updateLogo({ companyId: record.companyId, logo: record.logo });
    const login: RememberedDealer = {
      userId: typed.user,
      password: typed.password,
      companyId: typed.company,
      checked: true,
    };
    await this.remembered.keep(ENTRY, remember ? login : null);
    await this.nav.navigateRoot('/tabs-login/new-dashboard', { replaceUrl: true });
    return { done: true };
  };
}
