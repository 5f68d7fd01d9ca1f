import { lookUp } from '../../domain/look-up';
import type { LiveVehicleRecord } from '../../interfaces/live';

/** The actions on a vehicle's card, by the names under which the server grants them. The names are also text keys. */
export const ACTIONS = {
  'Live Track': { icon: 'crosshair-simple', screen: 'livetrack' },
  'Track History': { icon: 'path', screen: 'trackhistory' },
  Reports: { icon: 'chart-bar', screen: 'reports', rest: vehicle => [vehicle.plateNo] },
  Nearby: { icon: 'map-pin-area', screen: 'nearby' },
  Alerts: { icon: 'warning', screen: 'alerts-modal', panelOnly: true },
  GeoFence: { icon: 'polygon', screen: 'geofence', rest: () => ['vin', 'null'] },
  'Detail View': { icon: 'gauge', screen: 'detail-view' },
  Immobilize: { icon: 'lock-key', does: 'command' },
  'Watch mode': { icon: 'eye', does: 'command' },
  Settings: { icon: 'gear-six', screen: 'settings', rest: () => ['Vin'] },
  Share: { icon: 'share-network', does: 'share', panelOnly: true },
  Link: { icon: 'link-simple', does: 'copy', panelOnly: true },
  Navigation: { icon: 'navigation-arrow', does: 'navigate' },
  Trip: { icon: 'flag-checkered', screen: 'trip-summary', rest: vehicle => ['vin', vehicle.vin] },
} satisfies Record<string, Kind>;

interface Kind {
  icon: string;
  /** The screen that the action opens, by its name in the list of screens. */
  screen?: string;
  /** The parameters for the screen's address. */
  rest?: (vehicle: LiveVehicleRecord) => string[];
  does?: 'command' | 'share' | 'copy' | 'navigate';
  /** Whether only phones offer the action. */
  panelOnly?: boolean;
}
export interface VehicleAction extends Kind {
  name: string;
}

/** The actions if the server has sent no list of them. */
const USUAL = Object.keys(ACTIONS).filter(name => name !== 'Watch mode');
/** The actions in this edition, whatever the server grants. */
const TAVREL = ['Live Track', 'Alerts', 'Settings', 'Track History', 'GeoFence'];

type CardMenu = Readonly<Record<string, readonly string[]>>;

/** Types without a list of their own have the list "ASSETS". */
function granted(icon: string, menu: CardMenu | null, edition: string): readonly string[] {
  if (edition === 'Tavrel') return TAVREL;
  if (!menu) return USUAL;
  return lookUp(menu, icon) ?? menu['ASSETS'] ?? [];
}

/** The actions for an asset type, in the server's order. */
export function actionsOf(icon: string, menu: CardMenu | null, edition: string): VehicleAction[] {
  return granted(icon, menu, edition).flatMap(name => (isKnown(name) ? { name, ...ACTIONS[name] } : []));
}

const isKnown = (name: string): name is keyof typeof ACTIONS => Object.hasOwn(ACTIONS, name);
