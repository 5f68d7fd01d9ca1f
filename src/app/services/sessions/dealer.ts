import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { dealerLoginOf } from '../../domain/dealer-login';
import { rowsOf } from '../../domain/reply';
import type { DealerAssets, DealerLoginRecord, DealerLoginRequest } from '../../interfaces/dealer';
import { Rest } from '../server/rest';
import { Session } from '../session';
import { stored } from '../stored';
import type { Credentials } from './password';

interface ServerDevice {
  imeiNo?: string;
  plateno?: string;
}

/** Some servers write the names of plate and IMEI in another way. */
const named = ({ imeiNo: imei, plateno: plateNo, ...device }: ServerDevice) => ({ imei, plateNo, ...device });

/** The dealer who is signed in, as the login told. */
@Injectable({ providedIn: 'root' })
export class Dealer {
  private readonly rest = inject(Rest);
  private readonly session = inject(Session);

  /** The server's answer to the login. Its lists of devices follow what the dealer changes: see `DealerDevices`. */
  readonly login = stored('dealerLoginData');
  readonly company = this.session.company;
  readonly user = this.session.user;
  /** The dealer's code, to which the customers, other dealers and devices belong. */
  readonly suffix = stored('companySuffix');

  /** One of the lists of the dealer's devices. */
  assets = <List extends keyof DealerAssets>(list: List): DealerAssets[List] =>
    (rowsOf<object>(this.login().assets?.[list]) as DealerAssets[List]) ?? [];

  /** Asks the server whether these credentials are right. Stores nothing of the answer. */
  async check({ company, user, password }: Credentials) {
    const request: DealerLoginRequest = { userId: user, password, companyId: company, version: 'v2' };
    const url = serverUrl.web + '/global/checkAuthenticateDealer';
    const outcome = await firstValueFrom(this.rest.send('POST', url, 'httpOnlyAuthentication', request));
    return dealerLoginOf(outcome.ok ? outcome.body : outcome.failure);
  }

  /** Opens the session that a login grants. */
  begin({ password: _, token, ...record }: DealerLoginRecord, password: string) {
    const { companyId: company, companySuffix, userId: user, mainmenu, assets } = record;
    this.session.open('dealer', { company, user, password }, token);
    const lists = Object.entries(assets ?? {}).map(([list, devices]) => [list, rowsOf<object>(devices)?.map(named)]);
    this.login.set({ ...record, assets: assets && Object.fromEntries(lists) });
    stored('companyId').set(company);
    this.suffix.set(companySuffix);
    stored('userId').set(user);
    stored('mainMenu').set(mainmenu);
  }
}
