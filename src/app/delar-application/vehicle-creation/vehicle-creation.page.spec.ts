/*
 * Tests the page with its real form and its real VehicleCreationApi, while AjaxService answers
 * from a table and VehicleCreation is replaced by mocks. Each test opens the page, enters text as
 * a user would, and checks which fields, texts and toasts appear. The mocks and the initial
 * company password are shared by the tests, so they are set up anew around each one.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { of } from 'rxjs';
import { settings } from '../../../environments/settings';
import { AjaxService } from '../../services/ajax.service';
import { FakeCommon } from '../../services/testing/fake-common';
import { typing } from '../../services/testing/typing';
import { NOTHING_ENTERED } from './entries';
import { VehicleCreation } from './vehicle-creation';
import VehicleCreationPage from './vehicle-creation.page';

/**
 * Answers by the last part of the call's path. The contact is a number and so has no leading zero,
 * yet it has to match an entry of 0551234567.
 */
const ANSWERS: Record<string, unknown> = {
  getdealercompanylist: ['powergen'],
  getdealerimeilist: ['865201000210001'],
  getdealercontactlist: [{ contact: 551234567, companyId: 'powergen' }],
  fleetmanager: [{ fleetManager: 'omar' }],
};

describe('the form for a new vehicle', () => {
  const common = new FakeCommon();
  const create = vi.fn();
  // Without a return value these two give undefined, which is what VehicleCreation returns for a
  // device or company that it has not sent.
  const stocked = vi.fn();
  const made = vi.fn();
  beforeEach(() => {
    // This forgets the calls but keeps return values, so a test that gives stocked or made a value
    // also resets it.
    vi.clearAllMocks();
    // The page offers to add a company only if this password is set.
    settings.initialCompanyPassword = '12345';
  });
  afterEach(() => delete settings.initialCompanyPassword);

  // Builds the page over the given answers. They are looked up at each call, so a test can change
  // the table later and see the effect after loadAgain.
  async function open(answers: Record<string, unknown> = ANSWERS) {
    // The query is cut off first, then the last part of the path is the key:
    // /global/getdealerimeilist?suffix=x gives getdealerimeilist. A name that is not in the table
    // answers null, like a list that did not load.
    const answer = (url: string) => of(answers[url.split('?')[0].split('/').at(-1)!] ?? null);
    const own = { create, stocked, made, begin: () => undefined };
    TestBed.configureTestingModule({
      providers: [
        common.provider,
        provideIonicAngular(),
        provideRouter([]),
        { provide: AjaxService, useValue: { ajaxGet: answer, ajaxGetPerference: answer } },
        { provide: VehicleCreation, useValue: own },
      ],
    });
    const fixture = TestBed.createComponent(VehicleCreationPage);
    const page: HTMLElement = fixture.nativeElement;
    await fixture.whenStable();
    // Despite its type this gives null for a field that the page does not show, and the tests rely
    // on that.
    const field = (name: string) => page.querySelector<HTMLInputElement>(`input[name=${name}]`)!;
    // The input event alone changes the entry, but the page decides about its other fields by the
    // entries at the time a field was last left. Hence the focusout event.
    const enter = async (name: string, text: string) => {
      field(name).value = text;
      field(name).dispatchEvent(new Event('input'));
      field(name).dispatchEvent(new Event('focusout', { bubbles: true }));
      await fixture.whenStable();
    };
    // Does what the page does after a failed save. The brackets reach the protected method.
    const loadAgain = () => {
      fixture.componentInstance['ask']();
      return fixture.whenStable();
    };
    return { page, field, enter, loadAgain, submit: typing(fixture).submit };
  }

  it('asks only for what is new, and tells who manages a customer’s vehicles', async () => {
    const { page, field, enter } = await open();
    expect(common.presentToast).toHaveBeenCalledWith('Enter all the fields to create');
    await enter('companyName', 'powergen');
    await enter('imeiNo', '865201000210001');
    expect([field('password'), field('simNo')]).toEqual([null, null]);
    expect(page.querySelector('dl')!.textContent).toContain('omar');
    // Neither acme nor this IMEI is in the lists, and the IMEI has its full 15 digits, so both
    // count as new.
    await enter('companyName', 'acme');
    await enter('imeiNo', '359710049095095');
    expect([field('password'), field('simNo')]).not.toContain(null);
    expect(page.querySelector('dl')).toBeNull();
  });

  it('takes any company that exists, but no new one with blanks or dashes', async () => {
    const { page, enter, submit } = await open({ ...ANSWERS, getdealercompanylist: ['al-nakheel'] });
    const refusal = () => page.textContent.includes('Enter at most 15 letters');
    await enter('companyName', 'al-nakheel');
    await submit();
    expect(refusal()).toBe(false);
    // With seven characters the name is short enough, so it is the dash that is refused. The
    // listed name above has a dash too, but the rule is only for new companies.
    await enter('companyName', 'al-wadi');
    expect(refusal()).toBe(true);
  });

  it('still shows the SIM card of a device that it has added to the stock, but locked', async () => {
    // A copy, because the test changes it and ANSWERS serves the other tests too.
    const answers = { ...ANSWERS };
    const { field, enter, loadAgain } = await open(answers);
    await enter('imeiNo', '359710049095095');
    await enter('simNo', '89966123');
    expect(field('simNo').matches(':disabled')).toBe(false);
    // the device is in stock now, but could not be given to the company
    answers['getdealerimeilist'] = ['359710049095095'];
    // The page asks for this only once the device is known, which happens when the lists are
    // loaded again.
    stocked.mockReturnValue({ simNo: '89966123' });
    await loadAgain();
    expect([field('simNo').value, field('simNo').matches(':disabled')]).toEqual(['89966123', true]);
    stocked.mockReset();
  });

  it('shows the contact number with which it has made the company, but locked', async () => {
    const answers = { ...ANSWERS };
    const { field, enter, loadAgain } = await open(answers);
    await enter('companyName', 'acme');
    await enter('contact', '0551111111');
    // the company is there now, but its vehicle is not; meanwhile the dealer corrects the number
    answers['getdealercompanylist'] = ['acme'];
    made.mockReturnValue({ ...NOTHING_ENTERED, contact: '0551111111' });
    // The company still counts as new at this point, so the field is open. Loading the lists again
    // makes the company known, which puts back the number that was sent and locks the field.
    await enter('contact', '0552222222');
    await loadAgain();
    expect([field('contact').value, field('contact').matches(':disabled')]).toEqual(['0551111111', true]);
    made.mockReset();
  });

  it('asks for no details while it does not know what is new', async () => {
    // All answers are null here. Fields for new details need a loaded list that lacks the entry,
    // so a missing list must not make everything look new.
    const { page, field, enter } = await open({});
    await enter('companyName', 'powergen');
    await enter('imeiNo', '865201000210001');
    expect([field('password'), field('simNo')]).toEqual([null, null]);
    expect(page.querySelector('[role=alert]')!.textContent).toContain('Your companies and devices did not load');
  });

  it('finds a company by its telephone number, and takes back only a name that it has found', async () => {
    const { field, enter } = await open();
    await enter('contact', '0551234567');
    expect(field('companyName').value).toBe('powergen');
    // Nobody has this number, and the name is still the one that was filled in, so it is cleared.
    // The later acme was typed by hand and therefore stays.
    await enter('contact', '0551');
    expect(field('companyName').value).toBe('');
    await enter('companyName', 'acme');
    await enter('contact', '05512');
    expect(field('companyName').value).toBe('acme');
  });

  it('says what a new company lacks, and that there can be none without its first password', async () => {
    const { enter, submit } = await open();
    await enter('companyName', 'acme');
    await submit();
    expect(common.presentToast).toHaveBeenLastCalledWith('Password should not contain spaces,Avoid empty Fields');

    // The module is in use after the first page, so it has to be reset before open can configure
    // it again. The password goes before the second page is created, because the page reads it
    // while it works out its fields.
    TestBed.resetTestingModule();
    delete settings.initialCompanyPassword;
    const other = await open();
    expect(other.page.textContent).toContain('New companies cannot be added here');
    await other.enter('companyName', 'acme');
    await other.submit();
    expect(other.page.textContent).toContain('Enter the ID of one of your companies.');
    // Covers both pages: neither the incomplete company nor the unknown one got as far as a save.
    expect(create).not.toHaveBeenCalled();
  });
});
