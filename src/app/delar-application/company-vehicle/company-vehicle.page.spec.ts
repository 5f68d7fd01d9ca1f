/*
 * Checks how the page deletes a vehicle: which body is sent, what the user is told and whether the
 * list is loaded again. Every row of the table gives the outcome of the password question, the
 * reply about associated data and the reply to the deletion, followed by the expected body and
 * message. The template is emptied, so the test calls the method of the class directly.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import type { RestFailure } from '../../interfaces/rest';
import { AjaxService } from '../../services/ajax.service';
import { DealerPassword } from '../../services/dealer/dealer-password';
import { Dialogs } from '../../services/dialogs';
import { stored } from '../../services/stored';
import { FakeCommon } from '../../services/testing/fake-common';
import CompanyVehiclePage from './company-vehicle.page';

/**
 * Plain text from the server reaches the callers in the shape of a failure with status 200, and
 * the words are under error.
 */
const text = (text: string): RestFailure => ({ status: 200, statusText: 'OK', url: '', error: { text } });
/**
 * The two "null" texts end differently: OperatorId is sent as an empty text, while routeid is left
 * out of the body.
 */
const associated = { OperatorId: 'null', effFrom: '2026-01-02', geozones_id: '11,12', routeid: 'null' };
const body = {
  companyID: 'acme',
  branchID: 'acme',
  emailId: 'boss',
  vin: 'acme101',
  imeiNo: '865',
  operatorId: '',
  effFrom: '2026-01-02',
  geozones_id: '11,12',
};

describe("a customer's vehicle is deleted", () => {
  test.each([
    ['with all that hangs on it', true, associated, text('persisted'), body, 'Your vehicle deleted successfully'],
    ['unless the server refuses', true, associated, text('failed'), body, 'Something wrong! Try again later...'],
    ['unless nothing is known of it', true, text('no date'), null, undefined, 'Vehicle data not available'],
    ['unless what hangs on it can not be had', true, ' ', null, undefined, 'Something went wrong'],
    ['unless the password is wrong', false, null, null, undefined, undefined],
  ])('%s', async (_, confirmed, found, deleted, sent, tell) => {
    const common = new FakeCommon();
    const vehicles = [
      { vin: 'acme101', plateno: 'KHB 1207', imei: '865' },
      { vin: 'acme102', plateno: null },
    ];
    const ajax = {
      ajaxGet: vi.fn(() => of(vehicles)),
      ajaxGetWithErr: () => of(found),
      ajaxDeleteWithBody: vi.fn((_url: string, _body: unknown) => of(deleted)),
    };
    TestBed.configureTestingModule({
      providers: [
        common.provider,
        { provide: Dialogs, useValue: {} },
        { provide: AjaxService, useValue: ajax },
        { provide: DealerPassword, useValue: { confirm: async () => confirmed } },
      ],
    });
    TestBed.overrideComponent(CompanyVehiclePage, { set: { template: '', imports: [] } });
    // The company has to be there before the page is created, so that the first load asks for its
    // vehicles and counts as the first call of ajaxGet.
    stored('selectedCompanyData').set({ companyId: 'acme', userId: 'boss', companyName: '' });
    const page = TestBed.createComponent(CompanyVehiclePage);
    await page.whenStable();
    await page.componentInstance['delete'](vehicles[0]);
    await page.whenStable();
    const record = ajax.ajaxDeleteWithBody.mock.lastCall?.[1];
    // The round trip through JSON drops keys that are undefined, as sending would. Without a
    // deletion the record itself is undefined.
    expect(record && JSON.parse(JSON.stringify(record))).toEqual(sent);
    // The second load follows a confirmed deletion whether it worked or not. A wrong password
    // leaves it at one load and no message.
    expect([common.presentToast.mock.lastCall?.[0], ajax.ajaxGet.mock.calls.length]).toEqual([tell, confirmed ? 2 : 1]);
  });
});
