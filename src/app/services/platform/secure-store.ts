import { inject, Injectable } from '@angular/core';
import { browserVault, type Vault } from './browser-vault';
import { AppPlatform } from './platform';

/** Holds secrets by name: the phone's keystore, or an encrypted record in a browser; else only while the page lives. */
@Injectable({ providedIn: 'root' })
export class SecureStore {
  private readonly vault = inject(AppPlatform).native ? phoneVault : browserVault;
  /** What the vault would not take. */
  private readonly memory = new Map<string, string>();

  async get(name: string): Promise<string | null> {
    const text = this.memory.get(name) ?? (await this.vault.get(name).catch(() => null));
    if (!text) return null;
    const { value, until } = JSON.parse(text);
    if (!until || Date.now() < until) return value;
    await this.remove(name);
    return null;
  }

  /** An entry with `days` is forgotten after them. */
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

/** The plugin itself must not be awaited: it takes every member for one of its calls, `then` too. */
const plugin = () => import('@aparajita/capacitor-secure-storage');
const phoneVault: Vault = {
  get: async name => (await (await plugin()).SecureStorage.get(name)) as string | null,
  set: async (name, text) => (await plugin()).SecureStorage.set(name, text),
  remove: async name => void (await (await plugin()).SecureStorage.remove(name)),
};
