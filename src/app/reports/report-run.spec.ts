/*
 * Checks that a run of a report resolves to false, and changes nothing on the screen, once it has
 * been overtaken or its owner destroyed.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { reportNamed } from '../domain/reports/reports';
import { firstEntries } from '../domain/reports/start';
import { ReportRun } from './report-run';
import { ReportsApi } from './reports-api';

test('a late answer is ignored after another report was requested or the page was left', async () => {
  // One open subject for each request, so the test decides when and in which order the answers
  // come.
  const answers: Subject<unknown>[] = [];
  const api = {
    ask: () => {
      answers.push(new Subject());
      return answers.at(-1)!;
    },
  };
  TestBed.configureTestingModule({ providers: [ReportRun, { provide: ReportsApi, useValue: api }] });
  const run = TestBed.inject(ReportRun);
  const [stops, speeds] = ['Stop report', 'Speed report'].map(name => reportNamed(name)!);
  const first = run.ask(stops, firstEntries(stops, new Date()));
  const second = run.ask(speeds, firstEntries(speeds, new Date()));
  // Resolves before any answer was sent: the second request has already dropped the first.
  expect(await first).toBe(false);
  answers[0].next([{ plateNo: 'late' }]);
  answers[1].next([{ plateNo: 'KHB 1207' }]);
  expect(await second).toBe(true);
  expect(run.shown()).toMatchObject({ report: speeds, state: 'ready', result: { rows: [{ plateNo: 'KHB 1207' }] } });
  const third = run.ask(stops, firstEntries(stops, new Date()));
  // Destroys the service, whose ngOnDestroy drops the request that is still open.
  TestBed.resetTestingModule();
  expect(await third).toBe(false);
});
