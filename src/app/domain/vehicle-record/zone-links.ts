import { ZONE_KINDS, type ZoneKind } from '../../interfaces/zones';
import type { EditorMode } from './checks';

/** The record's keys for each kind of zones: the zones, and whether they have changed. */
const KEYS = {
  geoFence: {
    list: 'prefRest',
    filled: 'isCirlrectArray',
    removed: 'oldprefRest',
    anyRemoved: 'isOldPrefRestArray',
    changed: 'checkGeoZone',
    changedBefore: 'oldcheckGeoZone',
  },
  freeForm: {
    list: 'freeForm',
    filled: 'isFreeformArray',
    removed: 'oldfreeForm',
    anyRemoved: 'isOldFreeFormArray',
    changed: 'checkFreeForm',
    changedBefore: 'oldcheckFreeForm',
  },
  landMark: {
    list: 'landMark',
    filled: 'isLandArray',
    removed: 'oldlandMark',
    anyRemoved: 'isOldLandMarkArray',
    changed: 'checklandMark',
    changedBefore: 'oldchecklandMark',
  },
  road: {
    list: 'roadGeo',
    filled: 'isRoadArray',
    removed: 'oldroadGeo',
    anyRemoved: 'isOldRoadGeoArray',
    changed: 'checkRoadGeo',
    changedBefore: 'oldCheckRoad',
  },
} as const satisfies Record<ZoneKind, object>;

const idsOf = (zones: readonly string[], kind: ZoneKind) =>
  zones.filter(zone => zone.endsWith(`-${kind}`)).map(zone => zone.slice(0, -kind.length - 1));

/**
 * The zones of a vehicle. `own` are its current ones, `ticked` those in the form. If many vehicles are changed, each
 * keeps its own zones in addition, unless the user has chosen to replace them.
 */
export function zoneLinks(
  road: EditorMode,
  own: readonly string[] = [],
  ticked: readonly string[] = [],
  replace: Partial<Record<ZoneKind, boolean>> = {},
): Record<string, unknown> {
  const many = road === 'multiEdit';
  const links = Object.values(ZONE_KINDS).map(kind => {
    const has = idsOf(own, kind);
    const wanted = idsOf(ticked, kind);
    const gone = has.filter(id => !wanted.includes(id));
    const same = !gone.length && has.length === wanted.length;
    // if many vehicles are changed, the server expects a comparison only for roads; other zones count as changed if the
    // vehicle had any
    const isChanged = many ? has.length > 0 && (kind !== 'road' || !same) : !same;
    const changed = isChanged ? 1 : -1;
    const list = many && !(replace[kind] && wanted.length) ? [...has, ...wanted] : wanted;
    const key = KEYS[kind];
    return {
      [key.list]: list.length || many || (road === 'edit' && kind === 'geoFence') ? list : 'true',
      [key.filled]: !!list.length,
      [key.removed]: many ? [] : gone,
      [key.anyRemoved]: !!gone.length,
      [key.changed]: changed,
      [key.changedBefore]: many ? changed : 0,
    };
  });
  return Object.assign({}, ...links);
}
