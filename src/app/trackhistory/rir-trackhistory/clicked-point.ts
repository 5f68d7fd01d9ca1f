import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import type { Subscription } from 'rxjs';
import type { Position } from '../../domain/place';
import { localStamp } from '../../domain/time';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { FleetStore } from '../../services/fleet-store';
import { AddressLookup } from '../../services/vehicle/address-lookup';
import type { MapClick } from '../../services/map/map-adapter';
import { Texts } from '../../services/texts';
import { LoadedTrack, type TimedPoint } from './loaded-track';
import type { TrackMark } from './marks';
import { Playback } from './playback';

/** A shorter text is no address. */
const SHORTEST = 6;

export interface Clicked {
  at: Position;
  mark: TrackMark;
  /** Empty if there is no address. */
  address: string;
}

/** The vehicle's record at a point of its track. The odometer at that time is not known. */
const recordAt = (vehicle: LiveVehicleRecord, point: TimedPoint, address = ''): LiveVehicleRecord => ({
  ...vehicle,
  status: point.status || 'Running',
  latitude: point.place?.lat,
  longitude: point.place?.lng,
  timeStamp: localStamp(point.time),
  timeDifference: undefined,
  reportedAt: undefined,
  speed: point.speed,
  odometer: undefined,
  location: address || '--', // without a text, the card would change its height when the address comes
});

/** The point of the track that the user has clicked. A popup and the vehicle's card show what it did there. */
@Injectable()
export class ClickedPoint {
  private readonly addresses = inject(AddressLookup);
  private readonly fleet = inject(FleetStore);
  private readonly loaded = inject(LoadedTrack);
  private readonly playback = inject(Playback);
  private readonly texts = inject(Texts);
  private asking?: Subscription;

  readonly popup = linkedSignal<unknown, Clicked | null>({ source: this.loaded.track, computation: () => null });
  /** The vehicle's record where it was clicked or played last. */
  private readonly then = linkedSignal<LiveVehicleRecord | null>(() => {
    const vehicle = this.loaded.vehicle();
    const point = this.playback.point();
    const ask = this.texts.t('Click here to locate Address');
    return vehicle && point ? recordAt(vehicle, point, point.place ? ask : '') : null;
  });
  /** The record on the vehicle's card: that one, or else as it is now. A share link must not show the current record. */
  readonly record = computed(() => {
    if (this.then() || this.loaded.shared()) return this.then();
    const vehicle = this.loaded.vehicle();
    return (vehicle && this.fleet.vehicle(vehicle.vin)) ?? vehicle;
  });

  /** Looks up the address of the clicked point. A point without an address gets no popup, unless it has a flag. */
  click({ at, marker }: MapClick) {
    const mark = marker as TrackMark | undefined;
    if (!mark) return;
    const track = this.loaded.track();
    this.asking?.unsubscribe();
    this.asking = this.addresses.find(mark.point.place.lat, mark.point.place.lng).subscribe(text => {
      if (track !== this.loaded.track()) return;
      const address = text && text.length >= SHORTEST ? text : '';
      if (mark.flag || address) this.popup.set({ at, mark, address });
      this.then.set(recordAt(this.loaded.vehicle()!, mark.point, address));
    });
  }

  /** Looks up the address for the card. A playback pauses: the address would be gone with its next step. */
  showLocation(): void {
    this.playback.pause();
    const record = this.record();
    if (!record?.latitude || !record.longitude) return;
    if (!this.then()) return this.addresses.showLocation(record); // the card stays live
    this.asking?.unsubscribe();
    this.asking = this.addresses.at(record.latitude, record.longitude).subscribe(location => {
      if (location && record === this.record()) this.then.set({ ...record, location });
    });
  }
}
