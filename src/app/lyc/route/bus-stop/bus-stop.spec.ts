/*
 * Runs the bus stop page with a fake map and a stubbed BusTripsApi, from the first loading to the
 * deletion of a stop. The stops are held back until the page has settled, and the list is then
 * loaded a second time after the deletion. Pins and lines are read from the calls that the fake
 * map has recorded.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { of, Subject } from 'rxjs';
import type { BusStopRecord, RouteTripRecord } from '../../../interfaces/school';
import type { ClusterMarkerData } from '../../../services/map/map-adapter';
import { FakeMaps } from '../../../services/map/testing/fake-map';
import { FakeCommon } from '../../../services/testing/fake-common';
import { BusTripsApi } from '../bus-trips-api';
import BusStopComponent from './bus-stop.component';

/**
 * The id is also the decimal part of the latitude, so stop 2 lies at 24.2, 46 and no two stops
 * share a place.
 */
const stop = (stopPointId: number) =>
  ({ stopPointId, stopName: `Stop ${stopPointId}`, arrivalTime: '', latlng: `24.${stopPointId},46` }) as BusStopRecord;

test('the map shows the stops whenever they come, and again after one is deleted', async () => {
  const maps = new FakeMaps();
  const common = new FakeCommon();
  const first = new Subject<BusStopRecord[]>();
  // Answers the question before the deletion with a yes.
  common.ask.mockResolvedValue('Ok');
  // The first loading waits for the subject; later ones get stops 1 and 3 at once, as if stop 2
  // had been deleted.
  const stops = vi.fn(() => of([stop(1), stop(3)])).mockReturnValueOnce(first);
  const deleteStop = vi.fn(() => of({ done: true, tell: 'Deleted successfully' }));
  const api = { provide: BusTripsApi, useValue: { stops, deleteStop } };
  TestBed.configureTestingModule({
    providers: [api, common.provider, maps.provider, provideIonicAngular(), provideRouter([])],
  });
  const fixture = TestBed.createComponent(BusStopComponent);
  fixture.componentRef.setInput('value', { tripId: 7, tripName: 'Morning', plateNo: 'SCH 1001' } as RouteTripRecord);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const pinned = () => (maps.asked('updateVehicles').at(-1)![0] as ClusterMarkerData[]).map(({ plateNo }) => plateNo);
  const lines = () => {
    // Lines drawn before the last clearing are no longer on the map, so the count starts there.
    const from = maps.calls.findLastIndex(([name]) => name === 'clearLayers');
    return maps.calls.slice(from).filter(([name]) => name === 'createLine').length;
  };

  first.next([stop(1), stop(2), stop(3)]);
  await vi.waitFor(() => expect(maps.asked('fitBoundsForCluster')).toHaveLength(1));
  expect([pinned(), lines()]).toEqual([['Stop 1', 'Stop 2', 'Stop 3'], 2]);

  const rows = () => page.querySelectorAll<HTMLElement>('tbody tr:not(.bones)');
  await vi.waitFor(() => expect(rows()).toHaveLength(3));
  // The second row is Stop 2, which the call of deleteStop confirms below.
  rows()[1].click();
  page.querySelector<HTMLElement>('.btn--danger')!.click();
  await vi.waitFor(() => expect(pinned()).toEqual(['Stop 1', 'Stop 3']));
  expect(deleteStop).toHaveBeenCalledWith(stop(2));
  // Stops 1 and 3 are now neighbours, so one line joins them where there were two.
  expect(lines()).toBe(1);
});
