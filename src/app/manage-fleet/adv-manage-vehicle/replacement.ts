import { inject, Injectable } from '@angular/core';
import type { Replacing } from '../../domain/vehicle-record/draft';
import { ZONE_KINDS } from '../../interfaces/zones';
import { Dialogs } from '../../services/dialogs';

/** What the user calls the kinds of zones, and the kinds. */
const KINDS = Object.entries(ZONE_KINDS);
const MANAGERS = 'Fleet managers';

/** Whether what many vehicles are given is added to what each has, or takes its place. An editor has its own. */
@Injectable()
export class Replacement {
  private readonly dialogs = inject(Dialogs);
  /** The names of what is replaced, as it was last decided. */
  private replaced: readonly string[] = [];
  private asking?: Promise<boolean>;

  /** Answers false when it is taken back. */
  askManagers = () => this.ask('Add or replace managers?', [MANAGERS]);
  /** Asks for each kind that has a ticked zone. */
  askZones(ticked: readonly string[]): Promise<boolean> {
    const names = KINDS.flatMap(([name, kind]) => (ticked.some(key => key.endsWith(`-${kind}`)) ? name : []));
    return names.length ? this.ask('Add or replace zones?', names) : Promise.resolve(true);
  }

  chosen = (): Replacing => ({
    managers: this.replaced.includes(MANAGERS),
    zones: Object.fromEntries(KINDS.map(([name, kind]) => [kind, this.replaced.includes(name)])),
  });

  /** Who ticks on while it opens is asked once. */
  private ask(heading: string, names: readonly string[]): Promise<boolean> {
    this.asking ??= this.open(heading, names).finally(() => (this.asking = undefined));
    return this.asking;
  }
  private async open(heading: string, names: readonly string[]): Promise<boolean> {
    const inputs = { heading, names, before: this.replaced };
    const answer = await this.dialogs.open(() => import('./replace-dialog'), inputs);
    if (!Array.isArray(answer)) return false;
    this.replaced = [...this.replaced.filter(name => !names.includes(name)), ...answer];
    return true;
  }
}
