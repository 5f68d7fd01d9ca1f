/*
 * Maps the camera list and the form for adding a camera to their paths; each page is imported only
 * when its `load` is called.
 */
import type { Screen } from '../services/screens';

export const screens: Screen[] = [
  { name: 'camera', path: 'camera', load: () => import('./camera.page') },
  { name: 'add-camera', path: 'add-camera', load: () => import('./add-camera/add-camera.page') },
];
