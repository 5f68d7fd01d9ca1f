import type { AreaKind } from './ground';
import type { RoadKind } from '../streets/plan';

export interface TileLook {
  land: string;
  areas: Record<AreaKind, string>;
  valley: string;
  water: string;
  road: string;
  edge: string;
  motorEdge: string;
  middle: string;
  houses: readonly string[];
  name: string;
  roadName: string;
  halo: string;
}

/** Quiet greys, so that vehicles are the loudest thing on the map. */
export const ROAD_LOOK: TileLook = {
  land: '#e6eaed',
  areas: { town: '#eceff1', block: '#e4e9ec', park: '#dbe6dd' },
  valley: '#dbe6dd',
  water: '#cfdde6',
  road: '#ffffff',
  edge: '#d3dbe1',
  motorEdge: '#bfcad3',
  middle: '#dfe5ea',
  houses: ['#e3e8eb', '#e6eaed', '#e1e6ea'],
  name: '#546879',
  roadName: '#5d7182',
  halo: '#f5f7f8',
};

/** The same plan from above: sand, roofs and asphalt. */
export const SATELLITE_LOOK: TileLook = {
  land: '#9c8a6e',
  areas: { town: '#8f8069', block: '#857762', park: '#64704c' },
  valley: '#6b7350',
  water: '#4e6468',
  road: '#6f695f',
  edge: '#a5987f',
  motorEdge: '#b3a68c',
  middle: '#8d8577',
  houses: ['#b5a78d', '#a4967d', '#c4b79e'],
  name: '#ffffff',
  roadName: '#f4efe6',
  halo: '#3a342a',
};

/** Pixels by zoom, from 5 to 18: the road with its edges, and the road alone. No edges below 0. */
const WIDTHS: Record<RoadKind, readonly [edge: readonly number[], fill: readonly number[]]> = {
  motor: [
    [1.6, 1.8, 2, 2.3, 2.7, 3.4, 4.4, 5.6, 8.5, 14, 22, 30, 42, 60],
    [1, 1.1, 1.3, 1.5, 1.7, 2.2, 2.9, 3.7, 6.3, 11.8, 19.5, 27, 38.5, 56],
  ],
  main: [
    [0, 0, 0, 0, 0, 0, 0, 0, 4.6, 9.6, 14.6, 21, 30, 44],
    [0, 0, 0, 0, 0.5, 0.8, 1.4, 2.2, 3.5, 8.2, 12.8, 19, 27.6, 41],
  ],
  collector: [
    [0, 0, 0, 0, 0, 0, 0, 0, 0, 5.8, 9, 14, 21, 32],
    [0, 0, 0, 0, 0, 0, 0.6, 1, 1.8, 4.6, 7.4, 12.2, 19, 29.5],
  ],
  local: [
    [0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 8, 14.5, 24],
    [0, 0, 0, 0, 0, 0, 0, 0, 0.6, 2.1, 3.8, 7, 13, 22],
  ],
};
const FIRST_ZOOM = 5;
/** Nearer, the client stretches tiles. */
export const FINEST_ZOOM = 18;

export const widths = (kind: RoadKind, zoom: number) => {
  const [edge, fill] = WIDTHS[kind];
  const at = Math.min(Math.max(zoom, FIRST_ZOOM), FINEST_ZOOM) - FIRST_ZOOM;
  return { edge: edge[at], fill: fill[at] };
};
