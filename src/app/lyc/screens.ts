/*
 * Lists the office's screens as plain data: a name, a path, the menu key that opens it, and a
 * loader for its page. In each entry the name and the path are the same text, while the key has
 * its own spelling, such as 'Parent-details' with a hyphen, and cannot be derived from them.
 */
import type { Screen } from '../services/screens';

/**
 * The screens of the school's office. They show data of children, so each opens only for logins whose menu has its key.
 */
export const screens: Screen[] = [
  {
    name: 'student-details',
    path: 'student-details',
    key: 'Student details',
    // The import stands inside a function, so the page's code is requested when the loader is
    // called, not when this list is read.
    load: () => import('./student/student-details.page'),
  },
  {
    name: 'class-table',
    path: 'class-table',
    key: 'Class details',
    load: () => import('./classdetails/class-table.page'),
  },
  {
    name: 'parent-table',
    path: 'parent-table',
    key: 'Parent-details',
    load: () => import('./parent/parent-table.page'),
  },
  { name: 'tag-table', path: 'tag-table', key: 'Tag details', load: () => import('./tag/tag-table.page') },
  { name: 'gate-table', path: 'gate-table', key: 'Gate details', load: () => import('./gate/gate-table.page') },
  {
    name: 'school-enable',
    path: 'school-enable',
    key: 'School E&D',
    load: () => import('./enable/school-enable.page'),
  },
  {
    name: 'broadcast-sms',
    path: 'broadcast-sms',
    key: 'Broadcast sms',
    load: () => import('./broad/broadcast-sms.page'),
  },
  {
    name: 'route-trip',
    path: 'route-trip',
    key: 'Route n Trip',
    // This page shows the trips register without its sheet, since it brings a frame of its own.
    load: () => import('./route/route-trip.page'),
  },
  {
    name: 'excel-validation',
    path: 'excel-validation',
    key: 'Excel validation',
    load: () => import('./excel-validation/excel-validation.page'),
  },
];
