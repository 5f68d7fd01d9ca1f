import { Cluster, MarkerClusterer, type Renderer } from '@googlemaps/markerclusterer';
import { languageInitializer } from '../../../../environments/environment';
import { settings } from '../../../../environments/settings';
import type { Position } from '../../../domain/place';
import { arabicDigits } from '../../../domain/text';
import { gather, type Spot } from '../grouping';
import { type ClusterMarkerData, vehicleId } from '../map-adapter';
import { iconOf } from './icon';

const REACH_PX = 60;
const OUTSIDE_PX = 100;
/** The world's width at zoom 0. It doubles with each zoom. */
const WORLD_PX = 256;
const ICONS = 5;
/** Where groups begin in the order of drawing: larger ones above smaller ones, the map's own vehicle above all. */
const GROUPS = 1000;
const ABOVE_GROUPS = 1_000_000;

interface Vehicle extends Spot {
  at: Position;
  data: ClusterMarkerData;
  /** The picture that its marker has. */
  img?: string;
  marker: google.maps.Marker;
}

function spot({ lat, lng }: Position): Spot {
  const sine = Math.sin((lat * Math.PI) / 180);
  const y = 0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI);
  return { x: WORLD_PX * (lng / 360 + 0.5), y: WORLD_PX * y };
}

function dress(vehicle: Vehicle) {
  const { img, alone } = vehicle.data;
  if (img !== vehicle.img) vehicle.marker.setIcon(iconOf(img));
  vehicle.img = img;
  vehicle.marker.setZIndex(alone ? ABOVE_GROUPS : null);
}

const DISC = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="32" height="32"><circle cx="16" cy="16" r="15.5" fill="#32384b"/></svg>',
)}`;
/** A deployment may have its own icons, one for each length of the number. */
const groupIcon = (count: number) =>
  settings.groupIcons ? `${settings.groupIcons}${Math.min(String(count).length, ICONS)}.png` : DISC;

const renderer: Renderer = {
  render: ({ count, position }) =>
    new google.maps.Marker({
      position,
      icon: groupIcon(count),
      label: {
        text: arabicDigits(count, languageInitializer.directory === 'rtl'),
        color: '#fff',
        fontSize: '11px',
        fontWeight: '600',
      },
      zIndex: GROUPS + count,
    }),
};

/** The vehicles on a Google map, grouped by Google's `MarkerClusterer`. */
export class VehicleClusters {
  private vehicles: Vehicle[] = [];
  private readonly clusterer: MarkerClusterer;

  constructor(
    private readonly map: google.maps.Map,
    private readonly clicked: (vehicle: ClusterMarkerData, marker: google.maps.Marker) => void,
  ) {
    // its own algorithms take seconds for thousands of vehicles, or miss those that have moved
    const algorithm = { calculate: () => ({ clusters: this.groups() }) };
    this.clusterer = new MarkerClusterer({ map, algorithm, renderer });
  }

  get places(): readonly Position[] {
    return this.vehicles.map(({ at }) => at);
  }

  /** Shows exactly these vehicles. Those that are shown already keep their markers. */
  replace(places: readonly Position[], list: readonly ClusterMarkerData[]) {
    const before = new Map(this.vehicles.map(vehicle => [vehicleId(vehicle.data) ?? vehicle, vehicle]));
    this.vehicles = list.map((data, i) => {
      const id = vehicleId(data) ?? '';
      const vehicle = before.get(id) ?? this.create();
      before.delete(id);
      const at = places[i];
      if (vehicle.at?.lat !== at.lat || vehicle.at.lng !== at.lng) {
        vehicle.marker.setPosition(at);
        Object.assign(vehicle, spot(at), { at });
      }
      return Object.assign(vehicle, { data });
    });
    for (const { marker } of before.values()) marker.setMap(null);
    this.clusterer.clearMarkers(true);
    this.clusterer.addMarkers(this.vehicles.map(({ marker }) => marker));
  }

  private create(): Vehicle {
    const vehicle = { marker: new google.maps.Marker() } as Vehicle;
    vehicle.marker.addListener('click', () => this.clicked(vehicle.data, vehicle.marker));
    return vehicle;
  }

  /** The groups in view; those of one vehicle show its own marker. */
  private groups(): Cluster[] {
    const pixel = 1 / 2 ** (this.map.getZoom() ?? 0);
    const together = this.vehicles.filter(({ data }) => !data.alone);
    const alone = this.vehicles.filter(({ data }) => data.alone).map(vehicle => ({ ...vehicle, members: [vehicle] }));
    return [...gather(together, REACH_PX * pixel), ...alone]
      .filter(this.inView(OUTSIDE_PX * pixel))
      .map(({ members }) => {
        if (members.length === 1) dress(members[0]);
        return new Cluster({ markers: members.map(({ marker }) => marker) });
      });
  }

  private inView(margin: number) {
    const bounds = this.map.getBounds();
    if (!bounds) return () => true;
    const southWest = spot(bounds.getSouthWest().toJSON());
    const northEast = spot(bounds.getNorthEast().toJSON());
    const across = northEast.x < southWest.x; // the view holds the date line
    return ({ x, y }: Spot) => {
      if (y <= northEast.y - margin || y >= southWest.y + margin) return false;
      return across || (x > southWest.x - margin && x < northEast.x + margin);
    };
  }
}
