import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { parsed, says } from '../../domain/reply';
import type { ActivationRecord } from '../../interfaces/dealer-stock';
import { AjaxService } from '../../services/ajax.service';

@Injectable({ providedIn: 'root' })
export class ActivationApi {
  private readonly ajax = inject(AjaxService);

  /** Emits whether the server accepted it; null if it did not answer. */
  activate(record: ActivationRecord, papers: readonly File[]): Observable<boolean | null> {
    const form = new FormData();
    for (const paper of papers) form.append('file', paper);
    form.append('data', JSON.stringify(record));
    return this.ajax
      .ajaxPutMethod(`${serverUrl.web}/site/insert/s3`, form, 'slow')
      .pipe(map(reply => (reply ? says(parsed(reply, {}), 'Success') : null)));
  }
}
