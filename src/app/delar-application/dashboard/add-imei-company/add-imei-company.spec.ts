import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import type { DealerCompanyRecord } from '../../../interfaces/dealer';
import { AjaxService } from '../../../services/ajax.service';
import { stored } from '../../../services/stored';
import { FakeCommon } from '../../../services/testing/fake-common';
import AddImeiCompanyPage from './add-imei-company.page';

const company = (companyId: string) =>
  ({ companyId, companyName: companyId, userId: companyId }) as DealerCompanyRecord;

test('a device can be given to a customer who is not in the last loaded list yet', async () => {
  const answer = new Subject<DealerCompanyRecord[]>();
  TestBed.configureTestingModule({
    providers: [new FakeCommon().provider, { provide: AjaxService, useValue: { ajaxGet: () => answer } }],
  });
  stored('dashboardData').set([company('acme')]);
  const fixture = TestBed.createComponent(AddImeiCompanyPage);
  fixture.componentRef.setInput('imeiDetails', { imei: '865' });
  await fixture.whenStable();
  const offered = () => [...fixture.nativeElement.querySelectorAll('li b')].map(({ textContent }) => textContent);
  expect(offered()).toEqual(['acme']);
  answer.next([company('acme'), company('zeta')]);
  await fixture.whenStable();
  expect(offered()).toEqual(['acme', 'zeta']);
});
