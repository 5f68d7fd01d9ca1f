/*
 * Feeds raw server replies to VehicleListsApi and checks the lists that a form would get. The
 * tests share one helper, which sets up a test module, signs in, answers the one request that the
 * question causes and hands back the first value emitted.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable } from 'rxjs';
import { signIn } from '../testing/sign-in';
import { VehicleListsApi } from './vehicle-lists-api';

describe('what a vehicle can be given', () => {
  async function answered<T>(ask: (api: VehicleListsApi) => Observable<T>, reply: unknown) {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    signIn();
    // Subscribes at once, so the request is already waiting when `expectOne` looks for it.
    // Awaiting here would hang, as nothing has answered yet.
    const answer = firstValueFrom(ask(TestBed.inject(VehicleListsApi)));
    const call = TestBed.inject(HttpTestingController).expectOne(() => true);
    call.flush(reply as object);
    return answer;
  }

  // Both ends count: 2021 - 2018 + 1 makes four years. Backwards that is -2, which is raised to 0.
  it.each([
    ['2018-2021', ['2018', '2019', '2020', '2021']],
    ['2021-2018', []],
    ['0-99999999', []],
    [undefined, []],
  ])('offers the years %s', async (year, years) => {
    expect(await answered(api => api.years(), { year })).toEqual(years);
  });

  it('offers types that come as records', async () => {
    expect(await answered(api => api.assetTypes(), [{ assetType: 'CAR' }, 'BUS'])).toEqual(['CAR', 'BUS']);
  });

  it('lists each model once, however it is written', async () => {
    const reply = { model: [' van ', 'VAN', '', null], type: ['Acme', '', 'Acme'] };
    const answer = await answered(api => api.makesAndModels(), reply);
    expect(answer).toEqual({ makes: ['Acme'], models: ['VAN'] });
  });

  it('tells a list that did not come from an empty one', async () => {
    expect(await answered(api => api.drivers(), [])).toEqual([]);
    // A test module can't be configured again once a service was taken from it.
    TestBed.resetTestingModule();
    expect(await answered(api => api.drivers(), 'busy')).toBeNull();
  });
});
