import { inject, Injectable } from '@angular/core';
import { browserVault, type Vault } from './browser-vault';
import { AppPlatform } from './platform';

/** Keeps secrets: in a phone's keystore, or encrypted in a browser. If that fails, only until the page is closed. */
@Injectable({ providedIn: 'root' })
export class SecureStore {
  private readonly vault = inject(AppPlatform).native ? phoneVault : browserVault;
  /** Secrets that could not be written to the vault. */
  private readonly memory = new Map<string, string>();

  async get(name: string): Promise<string | null> {
    const text = this.memory.get(name) ?? (await this.vault.get(name).catch(() => null));
    if (!text) return null;
    const { value, until } = JSON.parse(text);
    if (!until || Date.now() < until) return value;
    await this.remove(name);
    return null;
  }

  /** With `days`, the secret is deleted after that time. */
  async set(name: string, value: string, days?: number): Promise<void> {
    const text = JSON.stringify({ value, until: days && Date.now() + days * 86_400_000 });
    this.memory.set(name, text);
    await this.vault.set(name, text).then(
      () => this.memory.delete(name),
      () => undefined,
    );
  }

  async remove(name: string): Promise<void> {
    this.memory.delete(name);
    await this.vault.remove(name).catch(() => undefined);
  }
}

/** Resolves to the module, not to `SecureStorage`: that proxy has every method, also `then`, and `await` would hang. */
const plugin = () => import('@aparajita/capacitor-secure-storage');
const phoneVault: Vault = {
  get: async name => (await (await plugin()).SecureStorage.get(name)) as string | null,
  set: async (name, text) => (await plugin()).SecureStorage.set(name, text),
  remove: async name => void (await (await plugin()).SecureStorage.remove(name)),
};
