import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { serverUrl } from '../../../environments/environment';
import { AjaxService } from '../ajax.service';

/** Tells a server that is away from an answer that never came. */
@Injectable({ providedIn: 'root' })
export class ServerTest {
  private readonly ajax = inject(AjaxService);

  isRunning = (): Observable<boolean> =>
    this.ajax.ajaxGetWithString(`${serverUrl.web}/login/test`).pipe(map(answer => answer === '["Hi Web....!"]'));
}
