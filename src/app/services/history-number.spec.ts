import { TestBed } from '@angular/core/testing';
import { provideRouter, Router, withRouterConfig } from '@angular/router';
import { NUMBER } from './history-number';

test('Angular still numbers the entries of the history under this name', async () => {
  const asInTheApp = withRouterConfig({ canceledNavigationResolution: 'computed' });
  TestBed.configureTestingModule({ providers: [provideRouter([{ path: '**', children: [] }], asInTheApp)] });
  const router = TestBed.inject(Router);
  await router.navigateByUrl('/one');
  const first = history.state[NUMBER];
  await router.navigateByUrl('/two');
  expect(history.state[NUMBER] - first).toBe(1);
});
