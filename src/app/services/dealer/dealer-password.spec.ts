/*
 * Runs `confirm` against three answers of a stubbed `check`, and compares both the result and the
 * toasts. The prompt is stubbed too and returns a typed password at once.
 */
import { TestBed } from '@angular/core/testing';
import { Dealer } from '../sessions/dealer';
import { CommonService } from '../common.service';
import { FakeCommon } from '../testing/fake-common';
import { DealerPassword } from './dealer-password';

test.each([
  ['the record of the dealer', { userId: 'dealer', token: 't' }, true, []],
  ['a refusal', { refused: true, tell: 'Invalid' }, false, ['Password does not match']],
  ['no answer', { refused: false, tell: 'no connection' }, false, ['Something went wrong']],
])('%s decides about a deletion', async (_, answer, confirmed, toasts) => {
  const common = Object.assign(new FakeCommon(), { enter: vi.fn(async () => ({ Password: 'typed' })) });
  const check = vi.fn(async () => answer);
  TestBed.configureTestingModule({
    providers: [
      { provide: CommonService, useValue: common },
      { provide: Dealer, useValue: { company: () => 'najdtrack', user: () => 'dealer', check } },
    ],
  });
  expect(await TestBed.inject(DealerPassword).confirm('You want to Delete 865')).toBe(confirmed);
  expect(check).toHaveBeenCalledWith({ company: 'najdtrack', user: 'dealer', password: 'typed' });
  // `flat` joins the arguments of all calls into one list, so the empty list in the first case
  // means that a right password shows no toast.
  expect(common.presentToast.mock.calls.flat()).toEqual(toasts);
});
