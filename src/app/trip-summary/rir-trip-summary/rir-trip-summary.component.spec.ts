import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { of } from 'rxjs';
import { TripsApi } from '../../components/trip-card/trips-api';
import { FakeCommon } from '../../services/testing/fake-common';
import { FakeFleet } from '../../services/testing/fake-fleet';
import { openPage } from '../../services/testing/kept-page';
import { signIn } from '../../services/testing/sign-in';
import { vehicle } from '../../services/testing/vehicle';
import RirTripSummaryComponent from './rir-trip-summary.component';

it('loads the trips again when the user comes back to the page', async () => {
  const trips = [{ id: 1 }];
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      provideRouter([]),
      new FakeCommon().provider,
      new FakeFleet().provider,
      { provide: TripsApi, useValue: { list: () => of([...trips]) } },
    ],
  });
  signIn();
  const { element, leave, enter } = await openPage(RirTripSummaryComponent, {
    vinGrid: true,
    gridLiveChange: vehicle('V1'),
  });
  await leave();
  trips.push({ id: 2 });
  await enter();
  expect(element.querySelectorAll('app-trip-card')).toHaveLength(2);
});
