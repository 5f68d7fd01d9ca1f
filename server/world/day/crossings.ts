/* When an asset enters and leaves a zone. */
import { toLatLng } from '../streets/plan';
import type { Asset } from '../types';
import { agenda, type Agenda, type Phase } from './agenda';
import type { Incident } from './incidents';
import { fixOf, nextReport, stateAt } from './live';

/** How many metres inside a zone's edge a position lies. Outside, they are negative. */
export type Depth = (position: { lat: number; lng: number }) => number;
export interface Zone {
  id: number;
  name: string;
  depth: Depth;
}

/** Nobody gets nearer to an edge by more metres in a second. */
const FASTEST = 60;

const known = new WeakMap<Agenda, Map<Zone, readonly Incident[]>>();

/** The moments of a day at which an asset reports for the first time from the other side of a zone's edge. */
export function crossings(asset: Asset, day: number, zone: Zone): readonly Incident[] {
  const plan = agenda(asset, day);
  let own = known.get(plan);
  if (!own) {
    own = new Map();
    known.set(plan, own);
  }
  let found = own.get(zone);
  if (!found) {
    found = find(asset, plan, zone);
    own.set(zone, found);
  }
  return found;
}

function find(asset: Asset, { phases }: Agenda, { name, depth }: Zone): Incident[] {
  const found: Incident[] = [];
  let wasInside: boolean | undefined;
  /** Before this second, the asset can't have got to the other side. */
  let earliest = 0;
  for (const phase of phases) {
    if (phase.silent) continue;
    let second = reportFrom(asset, phase, earliest);
    while (second < phase.to) {
      earliest = second + 1;
      const { at, fixed } = fixOf(stateAt(phase, second).spot);
      if (fixed) {
        const metres = depth(toLatLng(...at));
        const isInside = metres >= 0;
        if (wasInside === !isInside) {
          found.push({ type: isInside ? 'GEOFENCE IN' : 'GEOFENCE OUT', info: name, second });
        }
        wasInside = isInside;
        // far from the edge, the next reports need no look
        earliest += Math.floor(Math.abs(metres) / FASTEST);
      }
      second = phase.leg ? reportFrom(asset, phase, earliest) : phase.to;
    }
  }
  return found;
}

/** The second of the first report in a phase that is not sent before another second. */
function reportFrom(asset: Asset, phase: Phase, second: number): number {
  const { from, since } = phase;
  // each change of the activity is reported at once
  if (second <= from && since === from) return from;
  return nextReport(asset, phase, Math.max(second, from) - 1);
}
