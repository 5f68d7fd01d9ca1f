import { own } from '../../domain/own';
import type { LiveVehicleRecord } from '../../interfaces/live';

/** Card actions by the names that the server grants them under, which are text keys too. */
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
  /** The screen that it opens, by its name in the list of screens. */
  screen?: string;
  /** What the screen's address needs after its path. */
  rest?: (vehicle: LiveVehicleRecord) => string[];
  does?: 'command' | 'share' | 'copy' | 'navigate';
  /** Offered on phones alone. */
  panelOnly?: boolean;
}
export interface Action extends Kind {
  name: string;
}

/** What a vehicle offers when the server has sent no list. */
const USUAL = Object.keys(ACTIONS).filter(name => name !== 'Watch mode');
/** One edition's cards offer these, whatever the server grants. */
const TAVREL = ['Live Track', 'Alerts', 'Settings', 'Track History', 'GeoFence'];

type CardMenu = Readonly<Record<string, readonly string[]>>;

/** The actions of an asset type, in the server's order. "ASSETS" serves the types without a list of their own. */
export function actionsOf(icon: string, menu: CardMenu | null, edition: string): Action[] {
  const granted = edition === 'Tavrel' ? TAVREL : menu ? (own(menu, icon) ?? menu['ASSETS'] ?? []) : USUAL;
  return granted.flatMap(name => (isKnown(name) ? { name, ...ACTIONS[name] } : []));
}

const isKnown = (name: string): name is keyof typeof ACTIONS => Object.hasOwn(ACTIONS, name);
