import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { address } from '../../domain/address';
import { replyText, rowsOf } from '../../domain/reply';
import type { SensorInputOption, SensorNameRequest, SensorNameRow } from '../../interfaces/settings';
import { AjaxService } from '../../services/ajax.service';
import { answerOf } from '../../services/answer-of';
import { EVERY_COMPANY, Preferences } from '../../services/lists/preferences';
import { Session } from '../../services/session';

/** A digital input with its name. The name is empty if nobody has given one. */
export interface NamedInput {
  io: SensorInputOption['itemvalue'];
  name: string;
}

@Injectable({ providedIn: 'root' })
export class SensorConfigurationApi {
  private readonly ajax = inject(AjaxService);
  private readonly preferences = inject(Preferences);
  private readonly session = inject(Session);

  /** A vehicle's inputs in the server's order; null if their names did not load. */
  inputs(vin: string): Observable<NamedInput[] | null> {
    const names = address`${serverUrl.web}/sensor/getsensors?vin=${vin}`;
    return this.preferences.get<SensorInputOption[]>('SensorInputs', EVERY_COMPANY).pipe(
      map(rowsOf),
      switchMap(inputs =>
        inputs
          ? forkJoin([of(inputs), this.ajax.ajaxGet<SensorNameRow[]>(names).pipe(map(rowsOf))])
          : of([null, null] as const),
      ),
      map(([inputs, names]) => inputs && names && namedInputs(inputs, names)),
    );
  }

  /** Saves a name. Resolves to the server's message, which is empty after a failure. */
  async save(vin: string, { io, name }: NamedInput): Promise<string> {
    const request: SensorNameRequest = {
      vin,
      min: 0,
      max: 1,
      io,
      ioname: name,
      lastUpdBy: this.session.user(),
      unit: '0',
    };
    const reply = this.ajax.ajaxPostWithBody(`${serverUrl.web}/sensor/addsensors`, request);
    return replyText(await answerOf(reply));
  }
}

/** The inputs with their names. If an input has two names, the later one counts. */
export function namedInputs(inputs: readonly SensorInputOption[], rows: readonly SensorNameRow[]): NamedInput[] {
  const names = new Map(rows.map(({ id, ioname }) => [String(id?.io), ioname]));
  return inputs.map(({ itemvalue }) => ({ io: itemvalue, name: names.get(String(itemvalue)) ?? '' }));
}
