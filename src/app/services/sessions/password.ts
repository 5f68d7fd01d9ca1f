import { inject, Injectable } from '@angular/core';
import { parsed } from '../../domain/reply';
import { SecureStore } from '../platform/secure-store';

export interface Credentials {
  company: string;
  user: string;
  password: string;
}

const ENTRY = 'password';

/** The password that was typed at this tab's login. Other tabs may belong to other users. */
@Injectable({ providedIn: 'root' })
export class TypedPassword {
  private readonly secrets = inject(SecureStore);
  private typed: Credentials | null = null;

  /** With `restart` it is still known when the app is started again. */
  keep(login: Credentials, { restart }: { restart: boolean }) {
    this.typed = login;
    if (restart) void this.secrets.set(ENTRY, JSON.stringify(login));
  }

  async of(company: string, user: string): Promise<string | null> {
    this.typed ??= parsed<Credentials | null>(await this.secrets.get(ENTRY), null);
    return this.typed?.company === company && this.typed.user === user ? this.typed.password : null;
  }

  /** With `kept`, also removes it from the device. That copy may belong to the login in another tab. */
  async forget({ kept }: { kept: boolean }) {
    this.typed = null;
    if (kept) await this.secrets.remove(ENTRY);
  }
}
