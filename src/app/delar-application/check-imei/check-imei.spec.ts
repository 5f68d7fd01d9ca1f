/*
 * Drives both look-up pages through their elements, with a fake in place of the server, and checks
 * the request, the records shown and the messages told. The helper open builds a page and returns
 * functions that act like a user; search sets the reply before it submits and returns the end of
 * the requested address. The steps within a test build on each other: several check that the
 * result of the step before has gone.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import AssetSearchComponent from '../asset-search/asset-search.component';
import { AjaxService } from '../../services/ajax.service';
import { FakeCommon } from '../../services/testing/fake-common';
import { openPage } from '../../services/testing/kept-page';
import CheckImeiPage from './check-imei.page';

describe('a look-up', () => {
  const common = new FakeCommon();
  const ajaxGet = vi.fn();

  async function open(page: typeof CheckImeiPage | typeof AssetSearchComponent) {
    // The mocks are shared by both tests, so the calls of the first would otherwise count in the
    // second.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [common.provider, { provide: AjaxService, useValue: { ajaxGet } }],
    });
    const { element, settle } = await openPage<object>(page);
    const input = () => element.querySelector<HTMLInputElement>('app-field input')!;
    return {
      input,
      found: () => element.querySelector('app-found-records')!.textContent!.trim(),
      choose: async (option: string) => {
        const labels = [...element.querySelectorAll<HTMLElement>('app-segment label')];
        labels.find(label => label.textContent!.trim() === option)!.click();
        await settle();
      },
      search: async (text: string, reply: unknown) => {
        ajaxGet.mockReturnValue(of(reply));
        input().value = text;
        input().dispatchEvent(new Event('input'));
        await settle();
        element.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
        // A timer runs after the promise callbacks that are already waiting, so the page has dealt
        // with the reply before it is drawn again.
        await new Promise(done => setTimeout(done));
        await settle();
        // Cuts everything up to the last slash. If there was no request yet, the result is
        // undefined.
        return ajaxGet.mock.lastCall?.[0].replace(/.*\//, '');
      },
    };
  }

  it('takes what is no whole IMEI for a telephone number, and shows the newest result alone', async () => {
    const { search, found, input, choose } = await open(CheckImeiPage);
    expect(await search('865201000210001', [{ imeiNo: '1' }, { imeiNo: '2' }])).toBe(
      'searchimei?imeiNo=865201000210001',
    );
    expect([found(), input().value]).toEqual(['Imei No1Imei No2', '']);
    await choose('Mobile Number');
    // The plus sign has to be encoded, since a bare one in a query is commonly read as a space.
    // The password in the reply must not show up among the facts.
    expect(await search('+96655', { contact: '+96655', password: 'x' })).toBe('searchcontact?contactNo=%2B96655');
    expect(found()).toBe('Contact+96655');
    // A contact of "-" counts as nothing found, which gives the first of the three messages below.
    await search('0551', { contact: '-' });
    await choose('Imei Number');
    await search('865201000210001', []);
    expect(found()).toBe('');
    // Four digits are searched as a telephone number although the IMEI mode is on. The failed
    // search leaves them in the field.
    await search('0551', null);
    expect([found(), input().value]).toEqual(['', '0551']);
    expect(common.presentToast.mock.calls.map(([text]) => text)).toEqual([
      'Mobile number not available',
      'Imei not available',
      'Something went wrong',
    ]);
  });

  it('needs to know what it looks for, and tells a refusal in the server’s words', async () => {
    const { search, found, choose } = await open(AssetSearchComponent);
    await search('89', {});
    expect(ajaxGet).not.toHaveBeenCalled();
    await choose('SIM');
    expect(await search('89', { imeiNo: '1', status: 4 })).toBe('getDetailsOfUser?type=sim&data=89');
    expect(found()).toBe('Imei No1Status4');
    // A status in words without facts is a refusal, whereas the number 4 above was shown as a
    // fact.
    await search('90', { status: 'Unknown card' });
    expect(found()).toBe('');
    // Outcomes with a header arrive as a question, those without one as a toast, as in the test
    // above.
    expect(common.ask.mock.calls.map(([question]) => (question as { message: string }).message)).toEqual([
      'Please select a search option and enter a value.',
      'Unknown card',
    ]);
  });
});
