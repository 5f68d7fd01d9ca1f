import { inject, Injectable, signal } from '@angular/core';
import { parsed } from '../../domain/reply';
import { SecureStore } from '../platform/secure-store';
import { stored } from '../stored';
import type { Credentials } from './password';

interface RememberedLogin {
  setLanguage: string;
  compName: string;
  password: string;
  compId: string;
  checked: boolean;
}

const DAYS = 365;

/** The logins that this device was asked to remember, by name. They stay after a logout. */
@Injectable({ providedIn: 'root' })
export class Remembered {
  private readonly secrets = inject(SecureStore);
  private readonly language = stored('rememberedLanguage');
  /** The names for which the device has answered. It may take long. */
  private readonly known = new Set<string>();
  /** A fleet's, as it was last read or written. */
  readonly login = signal<Partial<RememberedLogin>>({});

  async read() {
    const before = this.login();
    const login = await this.recall<RememberedLogin>('rememberMe');
    if (this.login() === before) this.login.set(login); // else a newer one was written meanwhile
    this.language.set(this.login().setLanguage ?? '');
    return this.login();
  }

  /** `null` forgets it. */
  async write(login: RememberedLogin | null) {
    this.login.set(login ?? {});
    if (login || this.known.has('rememberMe')) this.language.set(login?.setLanguage ?? '');
    await this.keep('rememberMe', login);
  }

  /** Remembers the language, too, so that the user finds it again. */
  async speak(setLanguage: string) {
    const login = this.login();
    if (login.checked && login.setLanguage !== setLanguage)
      await this.write({ ...(login as RememberedLogin), setLanguage });
  }

  /** Keeps the new password of a login, if this device remembers that login. */
  async renew({ company, user, password }: Credentials) {
    const login = await this.recall<RememberedLogin>('rememberMe');
    if (login.compId === company && login.compName === user)
      await this.write({ ...(login as RememberedLogin), password });
  }

  async recall<Login extends object>(name: string) {
    const login = parsed<Partial<Login>>(await this.secrets.get(name), {});
    this.known.add(name);
    return login;
  }

  /** `null` forgets the login, unless the device has not answered yet: the user has not seen it, and can't mean it. */
  async keep(name: string, login: object | null) {
    if (login) await this.secrets.set(name, JSON.stringify(login), DAYS);
    else if (this.known.has(name)) await this.secrets.remove(name);
  }
}
