import { inject, Injectable } from '@angular/core';
import { parsed } from '../../domain/reply';
import { SecureStore } from '../platform/secure-store';

export interface RememberedLogin {
  setLanguage: string;
  compName: string;
  password: string;
  compId: string;
  checked: boolean;
}

const ENTRY = 'rememberMe';
const DAYS = 365;

/** The login that somebody asked this device to remember. It outlives every session. */
@Injectable({ providedIn: 'root' })
export class Remembered {
  private readonly secrets = inject(SecureStore);
  /** As it was last read or written. */
  login: Partial<RememberedLogin> = {};

  async read() {
    return (this.login = parsed<Partial<RememberedLogin>>(await this.secrets.get(ENTRY), {}));
  }

  /** `null` forgets it. */
  async write(login: RememberedLogin | null) {
    this.login = login ?? {};
    if (login) await this.secrets.set(ENTRY, JSON.stringify(login), DAYS);
    else await this.secrets.remove(ENTRY);
  }

  /** Whoever comes back finds the language they left. */
  async speak(setLanguage: string) {
    if (this.login.checked && this.login.setLanguage !== setLanguage)
      await this.write({ ...(this.login as RememberedLogin), setLanguage });
  }
}
