import { inject, Injectable, linkedSignal } from '@angular/core';
import type { Subscription } from 'rxjs';
import type { Position } from '../../domain/place';
import { localStamp } from '../../domain/time';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { AddressLookup } from '../../services/vehicle/address-lookup';
import type { MapClick } from '../../services/map/map-adapter';
import { Texts } from '../../services/texts';
import { LoadedTrack, type TimedPoint } from './loaded-track';
import type { Mark } from './marks';
import { Playback } from './playback';

/** Anything shorter is no address. */
const SHORTEST = 6;

export interface Clicked {
  at: Position;
  mark: Mark;
  /** Empty where none is known. */
  address: string;
}

/** A vehicle's record as it was at a point of its track. Its odometer is not known there. */
const recordAt = (vehicle: LiveVehicleRecord, point: TimedPoint, address = ''): LiveVehicleRecord => ({
  ...vehicle,
  status: point.status || 'Running',
  latitude: point.place?.lat,
  longitude: point.place?.lng,
  timeStamp: localStamp(point.time),
  timeDifference: undefined,
  speed: point.speed,
  odometer: undefined,
  location: address || '--', // without any text the card would grow
});

/** The marked point that the user has clicked: a popup tells about it, and the vehicle's card goes back to it. */
@Injectable()
export class ClickedPoint {
  private readonly addresses = inject(AddressLookup);
  private readonly loaded = inject(LoadedTrack);
  private readonly playback = inject(Playback);
  private readonly texts = inject(Texts);
  private asking?: Subscription;

  readonly popup = linkedSignal<unknown, Clicked | null>({ source: this.loaded.track, computation: () => null });
  /** The vehicle where it was clicked or played last, else as it is now. A share link tells only of its own time. */
  readonly record = linkedSignal<LiveVehicleRecord | null>(() => {
    const vehicle = this.loaded.vehicle();
    const point = this.playback.point();
    const ask = this.texts.t('Click here to locate Address');
    if (vehicle && point) return recordAt(vehicle, point, point.place ? ask : '');
    return this.loaded.shared() ? null : vehicle;
  });

  /** The newest click counts. A point without an address has no popup, a flag always has one. */
  click({ at, marker }: MapClick) {
    const mark = marker as Mark | undefined;
    if (!mark) return;
    const track = this.loaded.track();
    this.asking?.unsubscribe();
    this.asking = this.addresses.find(mark.point.place.lat, mark.point.place.lng).subscribe(text => {
      if (track !== this.loaded.track()) return;
      const address = text && text.length >= SHORTEST ? text : '';
      if (mark.flag || address) this.popup.set({ at, mark, address });
      this.record.set(recordAt(this.loaded.vehicle()!, mark.point, address));
    });
  }

  /** Completes the card with the address where the vehicle then was. */
  showLocation() {
    const record = this.record();
    if (!record?.latitude || !record.longitude) return;
    this.asking?.unsubscribe();
    this.asking = this.addresses.at(record.latitude, record.longitude).subscribe(location => {
      if (location && record === this.record()) this.record.set({ ...record, location });
    });
  }
}
