import { inject, Injectable } from '@angular/core';
import type { Replacing } from '../../domain/vehicle-record/draft';
import { ZONE_KINDS } from '../../interfaces/zones';
import { Dialogs } from '../../services/dialogs';

/** The kinds of zones, each with the name that users see. */
const KINDS = Object.entries(ZONE_KINDS);
const MANAGERS = 'Fleet managers';

/**
 * When many vehicles are changed: whether new managers and zones are added to each vehicle's own, or replace them. Each
 * form has an instance of its own.
 */
@Injectable()
export class Replacement {
  private readonly dialogs = inject(Dialogs);
  /** What is to be replaced, by the last answers. */
  private replaced: readonly string[] = [];
  private asking?: Promise<boolean>;

  /** Resolves to false if the user cancels. */
  askManagers = () => this.ask('Add or replace managers?', [MANAGERS]);
  /** Asks about each kind of zone that has a tick. */
  askZones(ticked: readonly string[]): Promise<boolean> {
    const names = KINDS.flatMap(([name, kind]) => (ticked.some(key => key.endsWith(`-${kind}`)) ? name : []));
    return names.length ? this.ask('Add or replace zones?', names) : Promise.resolve(true);
  }

  chosen = (): Replacing => ({
    managers: this.replaced.includes(MANAGERS),
    zones: Object.fromEntries(KINDS.map(([name, kind]) => [kind, this.replaced.includes(name)])),
  });

  /** Opens the dialog. If the user ticks more while it opens, no second one appears. */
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
