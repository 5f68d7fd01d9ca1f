import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { filter, forkJoin, from, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { serverUrl, storageVariable } from '../../environments/environment';
import { plainText } from '../domain/reply';
import type { Empty, RestFailure } from '../interfaces/rest';
import type { VehicleGroupRow } from '../interfaces/vehicle';
import { answerOf } from './answer-of';
import { CommonService } from './common.service';
import { type HeaderKind, type Method, type RestResult, Rest, type TimeLimit } from './server/rest';
import { Session } from './session';
import { SessionExpiry } from './sessions/session-expiry';
import { SessionRenewal } from './sessions/session-renewal';

/** No usable answer: null after a failure, undefined once the session has expired. */
type None = null | undefined;
/** What one call of `requestDataFromMultipleSources` or `deleteMultipleData` is about. */
interface Entry {
  type: unknown;
  id: unknown;
}

const inAddress = (body: unknown) => encodeURIComponent(JSON.stringify(body)).replaceAll('%2F', '/');

/** Logging in and out. If these are refused, the open session has not expired. */
const LOGINS = /\/login\/(company(\/login)?|logOut)$/;

/**
 * The one REST client. The token is the one held when an operation is called; the request goes out with each
 * subscription. An answer that comes after its session has ended is dropped.
 */
@Injectable({ providedIn: 'root' })
export class AjaxService {
  private readonly http = inject(HttpClient);
  private readonly rest = inject(Rest);
  private readonly common = inject(CommonService);
  private readonly session = inject(Session);
  private readonly renewal = inject(SessionRenewal);
  private readonly expiry = inject(SessionExpiry);

  ajaxGet = <T>(url: string, limit?: TimeLimit) =>
    this.answer<T | ''>('', 'GET', url, 'httpOptionsWithJson', undefined, limit);
  ajaxGetJson = <T>(url: string) => this.answer<T | Empty>({}, 'GET', url, 'httpOnlyAuthentication');
  ajaxGetPerference = <T>(url: string) => this.answer<T | ''>('', 'GET', url, 'httpOnlyAuthentication');
  ajaxGetObject = (url: string, limit?: TimeLimit) =>
    this.answer<string | Empty>({}, 'GET', url, 'httpNormalString', undefined, limit);
  ajaxGetWithString = (url: string, limit?: TimeLimit) =>
    this.answer<string>('', 'GET', url, 'httpOptionsWithString', undefined, limit);
  ajaxGetWithBody = (url: string) => this.answer<string | Empty>({}, 'GET', url, 'httpOptionsWithString');
  /** Not in use yet: part of the agreed interface. */
  ajaxGetWithBodyWithoutString = <T>(url: string) => this.answer<T | Empty>({}, 'GET', url, 'httpOptionsWithJson');
  ajaxPostWithBody = <T>(url: string, data: unknown, limit?: TimeLimit) =>
    this.answer<T | ''>('', 'POST', url, 'httpOptionsWithJson', data, limit);
  ajaxPostWithString = (url: string, data: unknown, limit?: TimeLimit) =>
    this.answer<string | Empty>({}, 'POST', url, 'httpOptionsWithString', data, limit);
  ajaxPutMethod = (url: string, data: unknown, limit?: TimeLimit) =>
    this.answer<string>('', 'PUT', url, 'httpOptionsWithString', data, limit);
  /** Not in use yet: part of the agreed interface. */
  ajaxPutAsText = this.ajaxPutMethod;
  ajaxPutMethod2 = <T>(url: string, data: unknown) =>
    this.answer<T | ''>('', 'PUT', url, 'httpOnlyAuthentication', data);
  /** Not in use yet: part of the agreed interface. */
  ajaxPutMethodJson = <T>(url: string, data: unknown) =>
    this.answer<T | ''>('', 'PUT', url, 'httpOptionsWithJson', data);

  // These emit a `RestFailure` as their value, also if the server answers JSON calls with plain text.
  ajaxGetWithErr = <T>(url: string) => this.answerOrFailure<T | ''>('', 'GET', url, 'httpOnlyAuthentication');
  ajaxPostMethod = <T>(url: string, data: unknown, limit?: TimeLimit) =>
    this.answerOrFailure<T | Empty>({}, 'POST', url, 'httpOnlyAuthentication', data, limit);
  ajaxDeleteWithBody = <T>(url: string, data: unknown) =>
    this.answerOrFailure<T | ''>('', 'DELETE', url, 'deleteWithBody', data);
  ajaxDeleteWithString = <T>(url: string) => this.answerOrFailure<T | ''>('', 'DELETE', url, 'deleteWithString');

  // These end with an error if the call fails.
  /** Not in use yet: part of the agreed interface. */
  ajaxPostMethodWithoutData = (url: string) =>
    this.answerOrError('POST', url, 'httpOptionsWithString').pipe(map(text => (text || '') as string));
  /** Emits the reply as one JSON text. A plain text is emitted letter by letter. */
  ajaxPostWithErrorBody = (url: string, data: unknown): Observable<string> =>
    this.answerOrError('POST', url, 'httpOptionsWithJson', data, JSON.stringify, from) as Observable<string>;

  /** The reply as it is, with its progress, and without a token. */
  ajaxGetFile = (url: string) => this.http.get(url, { responseType: 'blob', observe: 'events', reportProgress: true });

  /**
   * One call for each entry, all at the same time. Emits the list of replies.
   * Not in use yet: part of the agreed interface.
   */
  requestDataFromMultipleSources = (url: string, list: readonly Entry[]) =>
    forkJoin(
      list.map(({ type, id }) => this.answerOrError('PUT', url, 'httpOptionsWithString', JSON.stringify({ type, id }))),
    );
  /** The same for deletions. Not in use yet: part of the agreed interface. */
  deleteMultipleData = (url: string, list: readonly Entry[]) =>
    forkJoin(list.map(({ type, id }) => this.answerOrError('DELETE', url, 'deleteWithString', { type, id })));

  /** Not in use yet: part of the agreed interface. */
  toast = () => console.error('Something went wrong');
  /** Not in use yet: part of the agreed interface. */
  headerFunctionCheck = (kind: HeaderKind) => this.rest.options(kind);

  /** Makes a report. `callback` gets its result, or the value that stands for a failure. */
  ajaxReportServices(
    reportName: string,
    body: unknown,
    outputRoute: string,
    callback: (result: unknown, outputRoute: string) => void,
    ajaxCall?: string,
  ): void {
    const url = serverUrl.web + reportName;
    const ask = (): Observable<unknown> => {
      if (ajaxCall !== 'get') return this.ajaxPostMethod(url, body, 'slow');
      if (outputRoute === 'recurrence') return this.ajaxGetWithString(url + inAddress(body), 'slow');
      return this.ajaxGet(url + (typeof body === 'string' ? body : inAddress(body)), 'slow');
    };
    ask().subscribe(reply => callback(reply, outputRoute));
  }

  /** Fetches the company's vehicles with their groups into `storageVariable`; null where they can't be had. */
  groupService(): Promise<readonly VehicleGroupRow[] | null> {
    const companyId = this.session.company();
    const userId = this.session.user();
    if (!companyId || !userId) return Promise.resolve(null);
    const vehicles = this.ajaxPostMethod<VehicleGroupRow[]>(serverUrl.web + '/site/getVinGroup', {
      companyId,
      branchId: companyId,
      userId,
    }).pipe(
      map(reply => {
        if (!Array.isArray(reply)) return null;
        storageVariable.groupAndVin = reply;
        return reply;
      }),
    );
    return answerOf(vehicles);
  }

  sessionCutAlert = () => this.expiry.handle();
  /** Not in use yet: part of the agreed interface. */
  fleetloginTime = () => void this.session.sendNotice();
  /** Not in use yet: part of the agreed interface. */
  callLoginServices = () => void this.renewal.renew();

  private answer<T>(
    empty: '' | Empty,
    method: Method,
    url: string,
    kind: HeaderKind,
    data?: unknown,
    limit?: TimeLimit,
  ) {
    return this.outcome(method, url, kind, data, limit).pipe(
      map((outcome): T | None => {
        if (outcome.ok) return (outcome.body || empty) as T;
        if (outcome.expired) return undefined;
        if (this.common.isLoading) void this.common.dismissLoader();
        console.error(outcome.failure.status, outcome.failure.error);
        return null;
      }),
    );
  }

  private answerOrFailure<T>(
    empty: '' | Empty,
    method: Method,
    url: string,
    kind: HeaderKind,
    data?: unknown,
    limit?: TimeLimit,
  ) {
    return this.outcome(method, url, kind, data, limit).pipe(
      map((outcome): T | RestFailure => (outcome.ok ? ((outcome.body || empty) as T) : outcome.failure)),
    );
  }

  private answerOrError(
    method: Method,
    url: string,
    kind: HeaderKind,
    data?: unknown,
    read = (body: unknown) => body,
    say: (plainText: string) => Observable<unknown> = of,
  ): Observable<unknown> {
    return this.outcome(method, url, kind, data).pipe(
      switchMap(outcome => {
        if (outcome.ok) return of(read(outcome.body));
        const text = plainText(outcome.failure);
        return text === undefined ? throwError(() => outcome.failure) : say(text);
      }),
    );
  }

  /** If the session has expired, emits the failure only once that is dealt with: a second try then has a new token. */
  private outcome(
    method: Method,
    url: string,
    kind: HeaderKind,
    data: unknown,
    limit?: TimeLimit,
  ): Observable<RestResult> {
    const number = this.session.number();
    return this.rest.send(method, url, kind, data, limit).pipe(
      filter(() => number === this.session.number()),
      map(outcome => (outcome.ok || !LOGINS.test(url) ? outcome : { ...outcome, expired: false })),
      switchMap(outcome =>
        outcome.ok || !outcome.expired ? of(outcome) : from(this.sessionCutAlert()).pipe(map(() => outcome)),
      ),
    );
  }
}
