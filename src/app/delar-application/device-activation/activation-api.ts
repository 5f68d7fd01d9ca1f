import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { parsed, type Result, says } from '../../domain/reply';
import type { ActivationRecord } from '../../interfaces/dealer-stock';
import { AjaxService } from '../../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class ActivationApi {
  private readonly ajax = inject(AjaxService);

  activate(record: ActivationRecord, papers: readonly File[]): Observable<Result> {
    const form = new FormData();
    for (const paper of papers) form.append('file', paper);
    form.append('data', JSON.stringify(record));
    return this.ajax.ajaxPutMethod(`${serverUrl.web}/site/insert/s3`, form, 'slow').pipe(
      map(reply => {
        if (!reply) return 'away';
        return says(parsed(reply, {}), 'Success') ? 'done' : 'refused';
      }),
    );
  }
}
