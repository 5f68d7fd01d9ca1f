import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { FakeCommon } from '../../services/testing/fake-common';
import { openPage } from '../../services/testing/kept-page';
import { CompaniesApi } from './companies-api';
import DashboardPage from './dashboard.page';

test('a dealer who comes back from a new customer finds it, whatever was in view before', async () => {
  const ajax = { ajaxGet: () => of([{ companyId: 'acme', companyName: 'Acme Cargo' }]) };
  TestBed.configureTestingModule({
    providers: [new FakeCommon().provider, { provide: AjaxService, useValue: ajax }],
  });
  const { element, enter, leave, screen, settle } = await openPage(DashboardPage);
  const shown = () => [screen['view'](), screen['term'](), element.querySelectorAll('.is-new').length];
  screen['show']('Devices');
  screen['term'].set('8652');
  await settle();
  await leave();
  await enter();
  expect(shown()).toEqual(['Devices', '8652', 0]);

  await leave();
  TestBed.inject(CompaniesApi).created = 'acme';
  await enter();
  expect(shown()).toEqual(['Companies', '', 1]);
});
