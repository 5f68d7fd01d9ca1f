/*
 * Lists the parents' pages as screens whose code is imported only when `load` is called. The paths
 * under parent-tab have to match the addresses in ChildTabs, which compares them to mark the open
 * tab.
 */
import type { Screen } from '../services/screens';

const screen = (path: string, load: Screen['load'], free?: true): Screen => ({
  name: `parent ${path}`,
  path,
  serves: 'parent',
  load,
  free,
});

/**
 * Only the login is `free`. The school's page is listed twice, with and without the tabs.
 */
export const screens: Screen[] = [
  screen('tabs-login/parent/login', () => import('./student-login/student-login.component'), true),
  screen('student-dashboard', () => import('./student-dashboard/student-dashboard.page')),
  screen('parent-tab/routmap', () => import('./rout-map/rout-map.page')),
  screen('parent-tab/studentlivetrack', () => import('./student-livetrack/student-livetrack.page')),
  screen('parent-tab/studentoverview', () => import('./student-overview/student-overview.page')),
  screen('parent-tab/studentoverview/attendence-report', () => import('./attendence-report/attendence-report.page')),
  screen('parent-tab/about', () => import('./about/about.page')),
  screen('about', () => import('./about/about.page')),
];
