/*
 * Lists three screens whose code is imported only once `load` is called; `alerts-modal` is the one
 * without a path.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'gridview', path: 'tabs/gridview', params: ':type', load: () => import('./gridview-tab.page') },
  { name: 'detail-view', path: 'detail-view', load: () => import('./detail-view/detail-view.page') },
  { name: 'alerts-modal', load: () => import('./alerts-modal/alerts-modal.page') },
];
