import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { AjaxService } from '../ajax.service';

/** After a call without an answer: tells whether the server can be reached at all. */
@Injectable({ providedIn: 'root' })
export class ServerTest {
  private readonly ajax = inject(AjaxService);

  isRunning = (): Observable<boolean> =>
    this.ajax.ajaxGetWithString(`${serverUrl.web}/login/test`).pipe(map(answer => answer === '["Hi Web....!"]'));
}
