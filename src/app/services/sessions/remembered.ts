import { inject, Injectable, signal } from '@angular/core';
import { parsed } from '../../domain/reply';
import { SecureStore } from '../platform/secure-store';
import { stored } from '../stored';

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
  private readonly language = stored('rememberedLanguage');
  private readonly known = signal<Partial<RememberedLogin> | null>(null);

  /** A fleet's, as it was last read or written. The device may take its time to tell it. */
  readonly login = () => this.known() ?? {};

  async read() {
    const login = await this.recall<RememberedLogin>('rememberMe');
    if (!this.known()) this.take(login); // somebody may have signed in meanwhile
    return this.login();
  }

  /** `null` forgets it, but not before it has been read: nobody can have meant what they had not seen. */
  async write(login: RememberedLogin | null) {
    if (!login && !this.known()) return;
    this.take(login ?? {});
    await this.keep('rememberMe', login);
  }

  /** Whoever comes back finds the language they left. */
  async speak(setLanguage: string) {
    const login = this.login();
    if (login.checked && login.setLanguage !== setLanguage)
      await this.write({ ...(login as RememberedLogin), setLanguage });
  }

  async recall<Login extends object>(name: string) {
    return parsed<Partial<Login>>(await this.secrets.get(name), {});
  }

  async keep(name: string, login: object | null) {
    if (login) await this.secrets.set(name, JSON.stringify(login), DAYS);
    else await this.secrets.remove(name);
  }

  private take(login: Partial<RememberedLogin>) {
    this.known.set(login);
    this.language.set(login.setLanguage ?? '');
  }
}
