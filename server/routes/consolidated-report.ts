/*
 * Builds a report with a row for each vehicle and day, plus a table for each speed limit, and
 * hands out the same report as a spreadsheet later. The report route makes its tables through
 * eachDay, answers with them and keeps a copy in `last` under the session. The download route
 * finds that session again by the cookie that the report set, so a report has to come first;
 * otherwise the answer is 404.
 */
import type { FastifyInstance } from 'fastify';
import { arabicDigits } from '../../src/app/domain/text';
import { open } from '../http/access';
import { cookieOf, fields } from '../http/request';
import {
  timeOfPoint,
  datesIn,
  dayAt,
  duration,
  inKilometres,
  nameInReport,
  placeAt,
  type ReplyRow,
  rows,
  runningOf,
  runs,
  isTrue,
} from './report-rows';
import type { Service } from '../service';
import type { TokenSession } from '../records/sessions';
import { workbook } from '../http/sheet';
import type { Period } from '../time';
import { alerts, driverAt, summary, type Asset } from '../world';

/** The path in the address of the spreadsheet. Only this file can be read. */
const SHEET = '/home/ubuntu/imagesdirectory/ConsolidateSummaryReport.xls';
const LIMITS = [120, 140];
/** The cookie that tells whose spreadsheet is requested: a link in a page sends no token. */
const SHEET_COOKIE = 'sheet';

/** The Arabic heads of the spreadsheet. The app translates those of its own tables. */
const ARABIC: Readonly<Record<string, string>> = {
  'Plate No': 'رقم اللوحة',
  Group: 'المجموعة',
  Operator: 'السائق',
  Date: 'التاريخ',
  Odometer: 'المسافة',
  'Alert Count': 'عدد التنبيهات',
  'Max Speed': 'أقصى سرعة',
  'Running Duration': 'مدة الحركة',
  'Stop Duration': 'مدة التوقف',
  'Idle Duration': 'مدة الخمول',
  'Towed Duration': 'مدة السحب',
  'Begin Location': 'موقع البداية',
  'End Location': 'موقع النهاية',
  'Violation Place': 'مكان المخالفة',
  'Violation Count': 'عدد المخالفات',
  'Violation Speed': 'سرعة المخالفة',
  'Violation Time': 'وقت المخالفة',
};
/**
 * Each head that a row can have needs an entry in ARABIC: a column without one would end up under
 * the key 'undefined'.
 */
const inArabic = (row: ReplyRow): ReplyRow =>
  Object.fromEntries(Object.entries(row).map(([head, value]) => [ARABIC[head], value]));

/** The daily summaries of several vehicles, with a list for each speed limit that was exceeded. */
export function consolidatedReportCalls(web: FastifyInstance, service: Service): void {
  const { now, sessions, watches } = service;
  /** The last report of each session. It can also be downloaded as a spreadsheet. */
  const last = new WeakMap<TokenSession, Record<string, readonly ReplyRow[]>>();

  web.get('/ReportController/CommonReport/*', async (request, reply) => {
    const { isArabic, showAddress } = fields(request);
    // Runs `work` for each vehicle and each day of the period. Its columns follow the four common
    // ones; if it gives undefined, the day is left out.
    const eachDay = (work: (asset: Asset, date: string, day: Period) => object | undefined) =>
      rows(service, request, (asset, period) =>
        datesIn(period).flatMap(date => {
          const found = work(asset, date, dayAt(date));
          const base = {
            'Plate No': nameInReport(asset),
            Group: asset.group,
            Operator: driverAt(asset, dayAt(date).to),
            Date: date,
          };
          return found ? [{ ...base, ...found }] : [];
        }),
      );

    const summaries = await eachDay((asset, date, { from, to }) => {
      const { seconds, metres, topSpeed } = summary(asset, [date], now());
      // Today isn't over yet, so the alerts and the end location are taken up to now and not up to
      // the day's end.
      const end = new Date(Math.min(+to, +now()));
      return {
        Odometer: inKilometres(metres),
        'Alert Count': alerts(asset, from, end, watches(asset)).length,
        'Max Speed': topSpeed,
        'Running Duration': duration(runningOf(seconds)),
        'Stop Duration': duration(seconds.stop),
        'Idle Duration': duration(seconds.idle),
        'Towed Duration': duration(seconds.tow),
        'Begin Location': placeAt(asset, from, showAddress),
        'End Location': placeAt(asset, end, showAddress),
      };
    });
    void reply.header('set-cookie', `${SHEET_COOKIE}=${request.session.token}; Path=/; HttpOnly; SameSite=Strict`);
    const title = isTrue(isArabic) ? 'الملخص' : 'Summary';
    const tabs = { [title]: summaries };
    // The tables are made one after the other, so the sheets follow the summary in the order of
    // the limits.
    for (const limit of LIMITS)
      tabs[isTrue(isArabic) ? `فوق ${arabicDigits(limit, true)} كم/س` : `Above ${limit} km/h`] = await eachDay(
        (asset, date, { from, to }) => {
          // The day's top speed is compared first, which spares the search for runs on slower
          // days. The limit itself is still allowed: 120 isn't above 120, while 145 puts the day
          // in both tables.
          if (summary(asset, [date], now()).topSpeed <= limit) return undefined;
          const end = new Date(Math.min(+to, +now()));
          const found = runs(asset, { from, to: end }, ({ speed }) => speed > limit);
          if (!found.length) return undefined;
          // reduce has no start value here, so it relies on the check above for at least one run.
          // Of equally fast points the first is kept.
          const top = found.flatMap(({ points }) => points).reduce((a, b) => (b.speed > a.speed ? b : a));
          return {
            'Violation Place': `${top.latitude},${top.longitude}`,
            'Violation Count': found.length,
            'Violation Speed': top.speed,
            'Violation Time': timeOfPoint(top),
            'Max Speed': top.speed,
          };
        },
      );
    // Only the spreadsheet gets the distance converted to a number. Using the same title replaces
    // the summaries in the copy but keeps them as the first sheet; the answer still has the rows
    // as they were.
    const inNumbers = summaries.map(row => ({ ...row, Odometer: Number(row['Odometer']) }));
    const sheets = Object.entries({ ...tabs, [title]: inNumbers });
    last.set(
      request.session,
      Object.fromEntries(sheets.map(([name, found]) => [name, isTrue(isArabic) ? found.map(inArabic) : found])),
    );
    return tabs;
  });

  web.get('/NewRirServlet', open, async (request, reply) => {
    const { mode, url, filename = 'report.xls' } = fields(request);
    const session = sessions.find(cookieOf(request.headers, SHEET_COOKIE));
    const tables = session && last.get(session);
    if (mode !== 'reportDownload' || url !== SHEET || !tables) return reply.code(404).send('');
    // The encoded form lets a name with Arabic letters or spaces pass in a header.
    reply.header('content-disposition', `attachment; filename*=UTF-8''${encodeURIComponent(filename)}`);
    return reply.type('application/vnd.ms-excel').send(workbook(tables));
  });
}
