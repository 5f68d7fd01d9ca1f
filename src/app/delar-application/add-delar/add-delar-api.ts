/*
 * Creates dealers and reads registration zones, turning each raw reply into a small result that
 * callers can branch on.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { isRecord, textsOf } from '../../domain/reply';
import { textOf } from '../../domain/text';
import type { DealerCreationRequest } from '../../interfaces/dealer-stock';
import { AjaxService } from '../../services/ajax.service';
import type { StepResult } from '../../services/chain';

/**
 * Compared letter for letter with the server's message, and shown by the page after a success. If
 * the two texts differ, a created dealer counts as refused.
 */
export const ADDED = 'Dealer Added Successfully.';

@Injectable({ providedIn: 'root' })
export class AddDelarApi {
  private readonly ajax = inject(AjaxService);

  /** Creates a dealer. The server gives the reason for a refusal in its own words. */
  create = (request: DealerCreationRequest): Observable<StepResult> =>
    this.ajax.ajaxPostWithBody<{ Message?: string }>(`${serverUrl.web}/global/dealer`, request).pipe(
      map(reply => {
        const said = reply ? textOf(reply.Message) : '';
        // Without a message there is no reason to show, so this counts as no answer, not as a
        // refusal.
        if (!said) return 'away';
        return said === ADDED ? 'done' : { refused: said };
      }),
    );

  /** The zones of a state in which vehicles are registered. */
  zones = (state: string): Observable<string[] | null> =>
    this.ajax.ajaxGet<Record<string, unknown>>(`${serverUrl.web}/global/getrtozones`).pipe(
      map(table => {
        if (!isRecord(table)) return table === '' ? [] : null;
        // `hasOwn` keeps a state's name from matching an inherited property such as "constructor".
        // A state that the table lacks gives an empty list.
        const zones = Object.hasOwn(table, state) ? table[state] : [];
        return textsOf(zones) ?? [];
      }),
    );
}
