/*
 * Keeps a real `Fleet` in one signal and computes the list, the counts and the chosen vehicle from
 * it, so whatever reads them follows each `hold` or `amend`. Whether data still comes is told by
 * separate signals, which `hold` leaves as they are.
 */
import { computed, type Provider, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { Fleet } from '../../domain/fleet';
import type { LiveSocketReply, LiveVehicleRecord, StatusCount } from '../../interfaces/live';
import { FleetStore } from '../fleet-store';
import type { Load } from '../load';
import { Session } from '../session';

/** Stands in for the live fleet: a test says which vehicles it holds, and whether their data still comes. */
export class FakeFleet implements Partial<Pick<FleetStore, keyof FleetStore>> {
  private readonly held = signal(Fleet.of({ liveDatas: {} }));
  readonly list = computed(() => this.held().list);
  readonly counts = computed(() => this.held().statusCount);
  readonly state = signal<Load<unknown>['state']>('ready');
  readonly live = signal<Load<true>>({ state: 'ready', value: true });
  readonly frames = new Subject<LiveSocketReply>();

  /**
   * The held record goes before the session's own copy, which serves only while the fleet lacks
   * that vehicle.
   */
  readonly chosen = computed(() => {
    const chosen = TestBed.inject(Session).vehicle();
    return chosen && (this.vehicle(chosen.vin) ?? chosen);
  });

  vehicle = (vin: string) => this.held().vehicle(vin);
  plateOf = (name: string) => this.list().find(({ plateNo }) => plateNo?.split('@,@')[0] === name)?.plateNo ?? name;
  /**
   * A missing vehicle counts as gone only once the state is 'ready'; before that the caller's copy
   * is kept.
   */
  current = <V extends { vin: string }>(vehicle: V) =>
    this.vehicle(vehicle.vin) ?? (this.state() === 'ready' ? null : vehicle);
  /**
   * Goes through `hold` without counts, so a status count given earlier is replaced by an empty
   * one.
   */
  amend = (vin: string, change: Partial<LiveVehicleRecord>) =>
    this.hold(this.list().map(each => (each.vin === vin ? { ...each, ...change } : each)));
  renewed = vi.fn(async () => this.held());
  refresh = vi.fn();
  catchUp = vi.fn();
  follow = vi.fn(() => () => {});

  /** Takes these vehicles in place of those that it held. */
  hold(vehicles: readonly LiveVehicleRecord[], statusCount: StatusCount = {}) {
    // Keyed by vin: of two records with the same vin the later one stays.
    this.held.set(Fleet.of({ liveDatas: Object.fromEntries(vehicles.map(each => [each.vin, each])), statusCount }));
  }

  readonly provider: Provider = { provide: FleetStore, useValue: this };
}
