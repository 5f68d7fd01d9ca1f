import { Route, Routes } from '@angular/router';
import { screens } from './screens';
import type { Screen } from './services/screens';

/** A parameter stands in a child without a component, so that its values share one living page. */
const route = ({ path, params, load }: Screen, frame = ''): Route => ({
  path: path!.slice(frame.length),
  loadComponent: load,
  children: params ? [{ path: params, children: [] }] : undefined,
});

const addressed = screens.filter(screen => screen.path);
const inside = (frame: string) =>
  addressed.filter(({ path }) => path!.startsWith(frame)).map(screen => route(screen, frame));

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'tabs/members/dashboard' },
  { path: 'tabs', loadComponent: () => import('./tabs/tabs.page'), children: inside('tabs/') },
  ...addressed.filter(({ path }) => !path!.startsWith('tabs/')).map(screen => route(screen)),
];
