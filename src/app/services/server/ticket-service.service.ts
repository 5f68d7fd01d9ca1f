import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, throwError } from 'rxjs';
import { settings } from '../../../environments/settings';
import { CommonService } from '../common.service';
import { isUnanswered, LostAnswers } from './lost-answers';

const FAILED = 'Something bad happened; please try again later.';
const JSON_TYPE = { 'Content-Type': 'application/json' };

/** The one client of the help desk. It has the company's credential, never the user's token. */
@Injectable({ providedIn: 'root' })
export class TicketServiceService {
  private readonly http = inject(HttpClient);
  private readonly common = inject(CommonService);
  private readonly lost = inject(LostAnswers);
  /** A deployment without one has a proxy that holds it. */
  private readonly credential: Record<string, string> = settings.helpDeskCredential
    ? { Authorization: `Basic ${settings.helpDeskCredential}` }
    : {};

  ticketGet = <T>(url: string) => this.send<T>('GET', url, JSON_TYPE);
  ticketPost = <T>(url: string, data: unknown) => this.send<T>('POST', url, JSON_TYPE, JSON.stringify(data));
  /** Files and fields; the form names its own type. */
  ticketPostImage = <T>(url: string, data: FormData) => this.send<T>('POST', url, {}, data);

  /** Emits an empty object for an empty reply. After a failure the user has already seen a toast. */
  private send<T>(method: string, url: string, headers: Record<string, string>, body?: unknown): Observable<T> {
    return this.http.request<T | null>(method, url, { headers: { ...headers, ...this.credential }, body }).pipe(
      map(reply => reply ?? ({} as T)),
      catchError(error => {
        console.error(error);
        if (isUnanswered(error.status) && method !== 'GET') this.lost.count++;
        void this.common.presentToast(FAILED, 2000);
        return throwError(() => FAILED);
      }),
    );
  }
}
