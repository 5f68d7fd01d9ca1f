/*
 * Renders the overview page with the real session and chosen child, but with a fake server and a
 * map that does not open. The child's card has neither a stin nor a bus, and the attendance must
 * still be requested and drawn.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { NEVER, of } from 'rxjs';
import { MapEngine } from '../../services/map/map-engine';
import { Session } from '../../services/session';
import { ChosenChild } from '../chosen-child';
import { ParentApi } from '../parent-api';
import StudentOverviewPage from './student-overview.page';

test('a child whose card has no id has its attendance, too: the server knows whose to count', async () => {
  const card = { studentName: 'Ali', dashboardVin: '' };
  const attendance = vi.fn(() => of({ present: 3, absent: 1 }));
  const api = { children: () => of([card]), attendance, alerts: () => of([]), stops: () => of([]), track: () => NEVER };
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      provideRouter([]),
      { provide: MapEngine, useValue: { open: () => new Promise(() => undefined) } },
      { provide: ParentApi, useValue: api },
    ],
  });
  TestBed.inject(Session).open('parent', { company: '0551234567', user: '0551234567' });
  // Runs the pending effects of the new session before a child is chosen.
  TestBed.tick();
  TestBed.inject(ChosenChild).choose(card as never);
  const fixture = TestBed.createComponent(StudentOverviewPage);
  await fixture.whenStable();
  // The undefined is the card's absent stin. The page asks because a child is chosen, not because
  // there is an id.
  expect(attendance).toHaveBeenCalledWith(undefined);
  expect(fixture.nativeElement.textContent).toContain('Calendar');
  // The ring needs at least one counted day; 3 present and 1 absent give it two slices.
  expect(fixture.nativeElement.querySelector('app-pie')).toBeTruthy();
});
