/*
 * Builds the addresses for the parents' pages, sends them through AjaxService and brings the
 * replies into the shapes that the pages expect. Most calls pass through rowsOf, while school(),
 * alerts() and track() have steps of their own to tell a missing answer from an empty one. The
 * parent's number comes from the session and is read at each call, so a later sign-in is followed
 * without a new service.
 */
import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { isFailure, isRecord, parsed, rowsOf } from '../domain/reply';
import { textOf } from '../domain/text';
import type {
  AttendanceSummary,
  MonthAttendance,
  OverviewStopEntry,
  ParentAlert,
  RouteTimelineRecord,
  SchoolAboutRecord,
  StudentCardRecord,
} from '../interfaces/parent';
import type { TrackReply } from '../interfaces/track';
import { AjaxService } from '../services/ajax.service';
import { Session } from '../services/session';

/** A message of the school. Some servers have other fields for it: then all its texts are shown. */
function alertOf({ description, timeStamp, ...others }: ParentAlert): ParentAlert {
  // Used only if `description` gives no text. The other fields keep the order in which they were
  // sent: { alertName: 'Late', time: '07:10' } becomes "Late, 07:10".
  const texts = Object.values(others).filter(part => part && typeof part === 'string');
  return { description: textOf(description) || texts.join(', '), timeStamp: textOf(timeStamp) };
}

/** The calls of the parents' pages. They emit null if the server did not answer. */
@Injectable({ providedIn: 'root' })
export class ParentApi {
  private readonly ajax = inject(AjaxService);
  private readonly parent = inject(Session).user;

  children() {
    const url = address`${serverUrl.web}/parentapp/dashboard?parentId=${this.parent()}`;
    return this.ajax.ajaxGet<StudentCardRecord[]>(url).pipe(map(rowsOf));
  }

  /** The bus routes of all the parent's children. */
  routes() {
    const url = address`${serverUrl.web}/parentapp/routeMap?parentId=${this.parent()}`;
    return this.ajax.ajaxGet<RouteTimelineRecord[]>(url).pipe(map(rowsOf));
  }

  school() {
    return this.ajax.ajaxGetObject(serverUrl.web + '/parentapp/about').pipe(
      map((reply): Partial<SchoolAboutRecord> | null => {
        // Null has to stay null, because {} would look like an answer from a school without
        // details.
        if (reply === null) return null;
        // The record may also arrive as JSON text, which is parsed first.
        const record = typeof reply === 'string' ? parsed<unknown>(reply, null) : reply;
        return isRecord(record) ? record : {};
      }),
    );
  }

  /** Without `stin`, the server itself knows whose attendance to count. */
  attendance(stin?: string) {
    // The question mark belongs to the optional part, so that the address has no empty query
    // without an id.
    const url = `${serverUrl.web}/parentapp/attendanceReport` + (stin ? address`?stin=${stin}` : '');
    return this.ajax.ajaxGet<Partial<AttendanceSummary>>(url);
  }

  /** The attendance of a month. `period` is "2026-10". */
  month(stin: string, period: string) {
    const url = address`${serverUrl.web}/parentapp/attendance?stin=${stin}&period=${period}`;
    return this.ajax.ajaxGet<Partial<MonthAttendance>>(url);
  }

  alerts() {
    const url = address`${serverUrl.web}/parentapp/getPreferences?key=ParentappAlerts&companyId=${this.parent()}`;
    // The last step turns an undefined result into null, the value that stands for no answer.
    return this.ajax.ajaxGetPerference<ParentAlert[]>(url).pipe(map(reply => rowsOf(reply)?.map(alertOf) ?? null));
  }

  stops(vin: string) {
    const url = address`${serverUrl.web}/parentapp/routes?vin=${vin}`;
    return this.ajax.ajaxGetPerference<OverviewStopEntry[]>(url).pipe(map(rowsOf));
  }

  track(body: { vin: string; fromDate: string; toDate: string }) {
    return this.ajax.ajaxPostWithBody<Partial<TrackReply>>(serverUrl.web + '/device/trackhistory', body).pipe(
      map(reply => {
        // A failure gives null, but an empty reply or one without `routeGeometry` gives an empty
        // list: the bus has no track in that time.
        if (isFailure(reply)) return null;
        return reply ? rowsOf(reply.routeGeometry ?? []) : [];
      }),
    );
  }
}
