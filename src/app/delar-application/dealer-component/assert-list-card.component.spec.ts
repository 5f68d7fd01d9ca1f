import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { type Observable, of } from 'rxjs';
import type { DealerAssetRecord } from '../../interfaces/dealer';
import { AjaxService } from '../../services/ajax.service';
import { CommonService } from '../../services/common.service';
import { DealerPassword } from '../../services/dealer/dealer-password';
import { FakeCommon } from '../../services/testing/fake-common';
import { AssertListCardComponent } from './assert-list-card.component';

const asset: DealerAssetRecord = { vin: 'V+1', plateNo: 'KHB 1207', imei: '865', companyId: 'a&b' };

const FITTED = { vin: 'V+1', plateno: 'KHB 1207', imei: '865' };

function card(typed: unknown, replies: object = {}, dealer = 'right') {
  const common = Object.assign(new FakeCommon(), {
    enter: vi.fn(async (_question: object): Promise<unknown> => typed),
  });
  const ajax = {
    ajaxPostMethod: vi.fn((_url: string, _body: object) => of({ status: 'Unsubscribed' })),
    ajaxGetWithString: vi.fn((_url: string) => of('{"message":"Available"}')),
    ajaxDeleteWithString: vi.fn((_url: string) => of({ message: 'success' })),
    ajaxGet: vi.fn((_url: string): Observable<object[] | null> => of([FITTED])),
    ...replies,
  };
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: '**', children: [] }]),
      { provide: CommonService, useValue: common },
      { provide: AjaxService, useValue: ajax },
      { provide: DealerPassword, useValue: { check: async () => dealer } },
    ],
  });
  const host = TestBed.createComponent(AssertListCardComponent);
  host.componentRef.setInput('cardDetail', asset);
  const said = () => common.presentToast.mock.calls.map(([toast]) => toast);
  return { host, component: host.componentInstance, common, ajax, said };
}

test.each([
  ['Subscribe', 'true'],
  [undefined, 'false'],
])('a subscription with %s ticked is sent, and the list is read anew', async (ticked, subscribe) => {
  const { component, ajax, said } = card(ticked);
  const refresh = vi.fn();
  component.refreshVehicle.subscribe(refresh);
  await component['subscrib']();
  expect(ajax.ajaxPostMethod.mock.lastCall![1]).toEqual({ vin: 'V+1', subscribe });
  expect([refresh.mock.calls, said()]).toEqual([[['Subscribe']], ['Vehicle Unsubscribed']]);
});

test.each([
  ['wrong', {}, 'Please check dealer password', 0, 0],
  ['right', { ajaxGetWithString: vi.fn(() => of('{"message":"No"}')) }, 'Please check user password', 1, 0],
  ['right', { ajaxGetWithString: vi.fn(() => of('')) }, 'Something went wrong', 1, 0],
  ['right', { ajaxDeleteWithString: vi.fn(() => of('')) }, 'contact support team', 1, 1],
])(
  'a device stays unless both passwords are right and the server agrees (%#)',
  async (dealer, replies, tell, asks, sent) => {
    const { component, ajax, said } = card({ Password: 'd', userPassword: 'u&1' }, replies, dealer);
    await component['deleteVehicle']();
    expect(said()).toEqual([tell]);
    expect([ajax.ajaxGetWithString.mock.calls.length, ajax.ajaxDeleteWithString.mock.calls.length]).toEqual([
      asks,
      sent,
    ]);
    if (asks) expect(ajax.ajaxGetWithString.mock.lastCall![0]).toContain('companyId=a%26b&pass=u%261');
  },
);

const MOVED = { vin: 'V2', plateno: 'RXD 8822', imei: '865' };
test.each<[string, (object[] | null)[], asked: string | undefined, tell: string, sent: number]>([
  ['is named by the vehicle that has it now', [[MOVED], [MOVED]], '865 (RXD 8822)', 'Successfully deleted', 1],
  ['stays if it was moved after the question', [[FITTED], [MOVED]], '865 (KHB 1207)', 'The device was moved', 0],
  ['stays if nobody knows where it is by then', [[FITTED], null], '865 (KHB 1207)', 'Something went wrong', 0],
  ['is not asked about if nobody knows where it is', [null], undefined, 'Something went wrong', 0],
])('a device %s', async (_, lists, asked, tell, sent) => {
  const { component, common, ajax, said } = card({ Password: 'd', userPassword: 'u' });
  for (const list of lists) ajax.ajaxGet.mockReturnValueOnce(of(list));
  await component['deleteVehicle']();
  const [question] = common.enter.mock.calls.map(([question]) => (question as { message: string }).message);
  expect(question).toBe(asked && `You want to Delete ${asked}`);
  expect(said()).toEqual([expect.stringContaining(tell)]);
  expect(ajax.ajaxDeleteWithString.mock.calls.length).toBe(sent);
});

test('the device that the question has named is deleted, though the card shows another one by then', async () => {
  const { host, component, common, ajax } = card({});
  common.enter.mockImplementation(async () => {
    host.componentRef.setInput('cardDetail', { ...asset, imei: '866' });
    return { Password: 'd', userPassword: 'u' };
  });
  await component['deleteVehicle']();
  expect(ajax.ajaxDeleteWithString.mock.calls).toEqual([[expect.stringContaining('imeiNo=865')]]);
});
