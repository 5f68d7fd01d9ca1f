import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { catchError, map, NEVER, type Observable, of } from 'rxjs';
import { storageVariable } from '../../../environments/environment';
import type { RestFailure } from '../../interfaces/rest';
import { isUnanswered, LostAnswers } from './lost-answers';

const ORIGIN = { 'Access-Control-Allow-Origin': 'localhost' };
const AS_JSON = { responseType: 'JSON' };

/** Request headers beside the token, and how the reply is read. */
const KINDS = {
  httpOptionsWithJson: {
    headers: { 'Content-Type': 'application/json;charset=utf-8', ...ORIGIN },
    read: 'json',
  },
  httpOptionsWithString: { headers: ORIGIN, read: 'text' },
  httpNormalString: { headers: { 'Content-Type': 'application/x-www-form-urlencoded', ...ORIGIN }, read: 'text' },
  httpOnlyAuthentication: { headers: {}, read: 'json' },
  deleteWithBody: { headers: AS_JSON, read: 'json' },
  deleteWithString: { headers: { ...AS_JSON, ...ORIGIN }, read: 'json' },
} as const;
export type HeaderKind = keyof typeof KINDS;

/** How long an answer is waited for. Reports, files and devices are slow. */
const LIMITS_MS = { notice: 3_000, screen: 60_000, slow: 200_000 };
export type TimeLimit = keyof typeof LIMITS_MS;

/** Some calls save something with a GET. */
const SAVES = /\/SaveRecurrence\/|\/login\/changeNo\?/;

/**
 * Somebody else's page, with a status that says "OK": a gateway, a proxy or a hotel's sign-in page has answered in place
 * of the server. Devices may answer with other texts in angle brackets.
 */
const PAGE = /^(\s|<\?xml((?!\?>)[^])*\?>|<!--((?!-->)[^])*-->)*<(!doctype\s+html|html|head|body|meta|title|script)\b/i;
const isPage = (text: unknown) => typeof text === 'string' && PAGE.test(text);

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';
/** `expired` says that the server no longer knows the token that is held. */
export type RestResult = { ok: true; body: unknown } | { ok: false; failure: RestFailure; expired: boolean };

/** What every server call goes through: token in, outcome out, never an error. */
@Injectable({ providedIn: 'root' })
export class Rest {
  private readonly http = inject(HttpClient);
  private readonly lost = inject(LostAnswers);
  private over = false;

  /** Sends nothing from now on: the user has signed out, and the page is about to reload. */
  end() {
    this.over = true;
  }

  /** The headers with the token held now, and how the reply is read. */
  options(kind: HeaderKind) {
    const { headers, read } = KINDS[kind];
    const token = storageVariable.authentication;
    return { headers: { ...headers, Authorization: token ? `Bearer ${token}` : 'Bearer' }, responseType: read };
  }

  /** Sends once for each subscription, with the token held at this call. */
  send(
    method: Method,
    url: string,
    kind: HeaderKind,
    body?: unknown,
    limit: TimeLimit = 'screen',
  ): Observable<RestResult> {
    if (this.over) return NEVER;
    const token = storageVariable.authentication;
    const saves = method !== 'GET' || SAVES.test(url);
    return this.http.request(method, url, { ...this.options(kind), body, timeout: LIMITS_MS[limit] }).pipe(
      map((reply): RestResult => {
        if (isPage(reply)) throw new HttpErrorResponse({ status: 200, error: { text: reply }, url });
        return { ok: true, body: reply };
      }),
      catchError(({ status: told, statusText, error, url }: HttpErrorResponse) => {
        // if JSON was expected, Angular puts what it could not parse, such as a web page, into `error.text`
        const status = isPage(error?.text) ? 0 : told;
        if (isUnanswered(status) && saves) this.lost.count++;
        return of<RestResult>({
          ok: false,
          failure: { status, statusText: status === 200 ? 'OK' : statusText, error, url },
          // the token may have been renewed meanwhile: then the refusal was for the old one
          expired: saysUnauthorized(error) && token === storageVariable.authentication,
        });
      }),
    );
  }
}

function saysUnauthorized(body: unknown): boolean {
  try {
    return (typeof body === 'string' ? JSON.parse(body) : body)?.error === 'Unauthorized';
  } catch {
    return false;
  }
}
