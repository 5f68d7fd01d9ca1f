import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { isRecord, textsOf } from '../../domain/reply';
import { textOf } from '../../domain/text';
import type { DealerCreationRequest } from '../../interfaces/dealer-stock';
import { AjaxService } from '../../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class AddDelarApi {
  private readonly ajax = inject(AjaxService);

  /** Creates a dealer. Emits the server's own words. */
  create = (request: DealerCreationRequest): Observable<string> =>
    this.ajax
      .ajaxPostWithBody<{ Message?: string }>(`${serverUrl.web}/global/dealer`, request)
      .pipe(map(reply => (reply ? textOf(reply.Message) : '')));

  /** The zones of a state in which vehicles are registered. */
  zones = (state: string): Observable<string[] | null> =>
    this.ajax.ajaxGet<Record<string, unknown>>(`${serverUrl.web}/global/getrtozones`).pipe(
      map(table => {
        if (!isRecord(table)) return table === '' ? [] : null;
        const zones = Object.hasOwn(table, state) ? table[state] : [];
        return textsOf(zones) ?? [];
      }),
    );
}
