/*
 * Navigates twice with a real router and checks that the number stored under `HISTORY_NUMBER` in
 * the history state grows by one.
 */
import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router, withRouterConfig } from '@angular/router';
import { HISTORY_NUMBER } from './history-number';

test('Angular still numbers the entries of the history under this name', async () => {
  // Only with `computed` does the router store this number; without it both reads are undefined
  // and the difference is NaN.
  const asInTheApp = withRouterConfig({ canceledNavigationResolution: 'computed' });
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }], asInTheApp)] });
  const router = TestBed.inject(Router);
  const number = () => (TestBed.inject(Location).getState() as Record<string, number>)[HISTORY_NUMBER];
  await router.navigateByUrl('/one');
  const first = number();
  await router.navigateByUrl('/two');
  expect(number() - first).toBe(1);
});
