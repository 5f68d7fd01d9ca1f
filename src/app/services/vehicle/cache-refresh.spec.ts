import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { CommonService } from '../common.service';
import { signIn } from '../testing/sign-in';
import { CacheRefresh } from './cache-refresh';

test('names vehicles in quotes; an id that would end its quotes stays out and is told', () => {
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  signIn();
  const toast = vi.spyOn(TestBed.inject(CommonService), 'presentToast').mockResolvedValue();
  TestBed.inject(CacheRefresh).vehicles(['V1', "V2'", 'V3', 'V1']);
  const { body } = TestBed.inject(HttpTestingController).expectOne(({ url }) =>
    url.endsWith('/api/alerts/config'),
  ).request;
  expect(typeof body === 'string' ? JSON.parse(body) : body).toEqual({
    method: 'alertconfigCacheByMultiVins',
    companyId: 'centralregion',
    multivin: true,
    userId: 'demo',
    vin: "'V1','V3','V1'",
  });
  expect(toast).toHaveBeenCalledExactlyOnceWith('failed');
});
