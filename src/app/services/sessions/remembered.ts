import { inject, Injectable } from '@angular/core';
import { parsed } from '../../domain/reply';
import { SecureStore } from '../platform/secure-store';

interface RememberedLogin {
  setLanguage: string;
  compName: string;
  password: string;
  compId: string;
  checked: boolean;
}

const DAYS = 365;

/** The logins that somebody asked this device to remember, by name. They outlive every session. */
@Injectable({ providedIn: 'root' })
export class Remembered {
  private readonly secrets = inject(SecureStore);
  /** A fleet's, as it was last read or written. */
  login: Partial<RememberedLogin> = {};

  async read() {
    return (this.login = await this.recall<RememberedLogin>('rememberMe'));
  }

  /** `null` forgets it. */
  async write(login: RememberedLogin | null) {
    this.login = login ?? {};
    await this.keep('rememberMe', login);
  }

  /** Whoever comes back finds the language they left. */
  async speak(setLanguage: string) {
    if (this.login.checked && this.login.setLanguage !== setLanguage)
      await this.write({ ...(this.login as RememberedLogin), setLanguage });
  }

  async recall<Login extends object>(name: string) {
    return parsed<Partial<Login>>(await this.secrets.get(name), {});
  }

  async keep(name: string, login: object | null) {
    if (login) await this.secrets.set(name, JSON.stringify(login), DAYS);
    else await this.secrets.remove(name);
  }
}
