/*
 * Drives the renewal dialog through its form with only `AjaxService` and the common service faked,
 * so the page and `RenewalApi` run as they are. `submit` opens the dialog for one device, may set
 * another day, presses submit and returns the texts of the toasts. The tests then look at
 * `ajaxPostMethod`, which carries the renewal, while `ajaxPostWithBody` answers which devices
 * expire later. Today is fixed, because both the default day and the check of a chosen day depend
 * on it.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AjaxService } from '../../../services/ajax.service';
import { FakeCommon } from '../../../services/testing/fake-common';
import { typing } from '../../../services/testing/typing';
import RenewalPage from './renewal.page';

describe('the renewal of a device', () => {
  const renewed = vi.fn();
  const ajaxPostMethod = vi.fn();
  const ajaxPostWithBody = vi.fn();
  let press: () => Promise<void>;
  beforeEach(() => {
    vi.clearAllMocks();
    // 2029 has no 29 February, so a year from this day becomes 2029-02-28. Only `Date` is faked:
    // real timers keep running for the awaits in `submit`.
    vi.useFakeTimers({ now: new Date(2028, 1, 29), toFake: ['Date'] });
  });
  afterEach(() => vi.useRealTimers());

  /** `listed` is the server's answer to the question which devices expire later. */
  async function submit(
    value: string,
    reply: unknown,
    { day = '', paidUntil = '', answer = 'Cancel', listed = [] as unknown } = {},
  ) {
    const common = new FakeCommon();
    common.ask.mockResolvedValue(answer);
    ajaxPostMethod.mockReturnValue(of(reply));
    ajaxPostWithBody.mockReturnValue(of(listed));
    TestBed.configureTestingModule({
      providers: [common.provider, { provide: AjaxService, useValue: { ajaxPostMethod, ajaxPostWithBody } }],
    });
    const fixture = TestBed.createComponent(RenewalPage);
    fixture.componentRef.setInput('value', value);
    fixture.componentRef.setInput('paidUntil', paidUntil);
    fixture.componentRef.setInput('renewed', renewed);
    await fixture.whenStable();
    if (day) fixture.componentInstance['form'].at('todayDate').set(day);
    press = typing(fixture).submit;
    await press();
    return common.presentToast.mock.calls.map(([text]) => text);
  }

  it('sends a year from today, and tells the list the new day', async () => {
    expect(await submit('0866', '{"message":"Success"}')).toEqual(['Successfully Updated']);
    expect(ajaxPostMethod.mock.calls[0][1]).toEqual({ imeiNo: '0866', warrantyExpiryDate: '2029-02-28' });
    expect(renewed).toHaveBeenCalledWith('2029-02-28');
  });

  // Success needs a text whose JSON holds that message: the first reply is an object already, and
  // the third is no JSON.
  it.each([{ message: 'Success' }, '{"message":"Expired"}', 'Success', null])('takes %j for a failure', async reply => {
    expect(await submit('0866', reply)).toEqual(['Please tryagain']);
    expect(renewed).not.toHaveBeenCalled();
  });

  it('does not end a service today or in the past', async () => {
    const change = (day: string) => submit('0866', '{"message":"Success"}', { day });
    for (const day of ['2028-02-29', '2027-03-01']) {
      await change(day);
      expect(ajaxPostMethod).not.toHaveBeenCalled();
      // `submit` configures the test module again, which `TestBed` refuses once a component has
      // been created.
      TestBed.resetTestingModule();
    }
    expect(await change('2028-03-01')).toEqual(['Successfully Updated']);
  });

  const until = (warrantyExpiryDate: string) => [{ imeiNo: '0866', warrantyExpiryDate }];
  // The new day is 2029-02-28 throughout. If the service is paid no longer than that, no question
  // stops the renewal, hence the 1 after "Cancel"; a later day needs "Shorten". The server's date
  // beats the dialog's, but that of another device, 0867, does not count.
  it.each([
    ['2029-02-28', [], 'Cancel', 1],
    ['2029-03-01', [], 'Cancel', 0],
    ['2029-03-01', [], 'Shorten', 1],
    ['2029-03-01', '{"message":"Failed"}', 'Cancel', 0],
    ['2029-03-01', until('2029-02-28'), 'Cancel', 1],
    ['2028-03-01', until('2029-03-01'), 'Cancel', 0],
    ['2028-03-01', [{ imeiNo: '0867', warrantyExpiryDate: '2029-03-01' }], 'Cancel', 1],
  ])(
    'of a service until %s, or %j as the server says, is sent after "%s": %i',
    async (paidUntil, listed, answer, sent) => {
      await submit('0866', '{"message":"Success"}', { paidUntil, listed, answer });
      expect(ajaxPostMethod).toHaveBeenCalledTimes(sent);
    },
  );

  it('remembers the day that the server has told, and has the list show it', async () => {
    await submit('0866', '{"message":"Success"}', { paidUntil: '2028-03-01', listed: until('2029-03-01') });
    expect(renewed).toHaveBeenCalledWith('2029-03-01');
    ajaxPostWithBody.mockReturnValue(of([]));
    // The second answer lists no device, yet 2029-03-01 still counts, so the question comes again
    // and is cancelled. With the dialog's own 2028-03-01 the renewal would be sent.
    await press();
    expect(ajaxPostMethod).not.toHaveBeenCalled();
  });

  // Null counts as a list that did not load, so the page asks although 2029-02-28 is later than
  // the 2028-03-01 it knows.
  it.each([
    ['Cancel', 0],
    ['Submit', 1],
  ])('while nobody knows what a colleague has sold, is sent after "%s": %i', async (answer, sent) => {
    await submit('0866', '{"message":"Success"}', { paidUntil: '2028-03-01', listed: null, answer });
    expect(ajaxPostMethod).toHaveBeenCalledTimes(sent);
  });

  it('sends nothing without a device', async () => {
    expect(await submit('', '')).toEqual(['Please complete the form']);
    expect(ajaxPostMethod).not.toHaveBeenCalled();
  });
});
