import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { of } from 'rxjs';
import { settings } from '../../../environments/settings';
import { AjaxService } from '../../services/ajax.service';
import { FakeCommon } from '../../services/testing/fake-common';
import { Sight } from '../../services/testing/sight';
import { typing } from '../../services/testing/typing';
import DeviceCommandsPage from './device-commands.page';

const generator = { imei: '1', plateNo: 'GEN 0214', devicetype: 'deepseaNew', model: 'DSE' };
const VEHICLES: Record<string, unknown> = {
  powergen: [generator, { imei: '', plateNo: 'GEN 0218' }],
  acme: [],
};

describe('the commands of dealers', () => {
  const common = new FakeCommon();
  const ajaxPostMethod = vi.fn();
  const navigateRoot = vi.fn();
  beforeEach(() => {
    vi.clearAllMocks();
    common.ask.mockResolvedValue('Send');
  });
  afterEach(() => delete settings.commandPassword);

  async function open(commands: readonly unknown[] = [{ label: 'Stop', value: 'STOP#' }]) {
    const lists: Record<string, unknown> = {
      getcompanylist: [{ companyId: 'powergen', companyName: 'PowerGen' }, { companyId: 'acme' }],
      getlistofvehiclesinfo: [],
    };
    const ajaxGet = (url: string) => {
      const [, company] = /assets\/.*%3A%22(\w+)%22/.exec(url) ?? [];
      return of(company ? VEHICLES[company] : lists[url.split('?')[0].split('/').at(-1)!]);
    };
    const ajaxGetPerference = () => of({ DSE: commands });
    TestBed.configureTestingModule({
      providers: [
        common.provider,
        provideIonicAngular(),
        provideRouter([]),
        { provide: AjaxService, useValue: { ajaxGet, ajaxGetPerference, ajaxPostMethod } },
        { provide: NavController, useValue: { navigateRoot } },
      ],
    });
    const fixture = TestBed.createComponent(DeviceCommandsPage);
    const page: HTMLElement = fixture.nativeElement;
    await fixture.whenStable();
    const goAndComeBack = () => {
      Sight.change(page, false);
      Sight.change(page, true);
      return fixture.whenStable();
    };
    const choices = () => [...page.querySelectorAll('select')];
    const choose = async (place: number, option: number) => {
      choices()[place].selectedIndex = option;
      choices()[place].dispatchEvent(new Event('change'));
      await fixture.whenStable();
    };
    const pickFirst = async () => {
      page.querySelector<HTMLElement>('app-plate-combo button')!.click();
      await fixture.whenStable();
      const options = document.querySelectorAll<HTMLElement>('app-plate-list [role=option]');
      options[0].click();
      await fixture.whenStable();
      return options.length;
    };
    const send = async () => {
      await typing(fixture).submit();
      return common.presentToast.mock.lastCall?.[0];
    };
    return { page, choices, choose, goAndComeBack, pickFirst, send };
  }
  const text = (text: string) => of({ status: 200, statusText: 'OK', url: '', error: { text } });

  it('sends a command to the vehicle on screen, and goes home once it is on its way', async () => {
    settings.commandPassword = '4711';
    const { choose, send } = await open().then(async page => {
      await page.choose(0, 1);
      await page.pickFirst();
      return page;
    });
    await choose(1, 1);
    ajaxPostMethod.mockReturnValue(text('pending '));
    common.ask.mockResolvedValueOnce('Cancel');
    await send();
    expect(ajaxPostMethod).not.toHaveBeenCalled();
    expect(common.ask.mock.lastCall![0]).toMatchObject({ subHeader: 'GEN 0214', message: 'Stop' });
    expect(await send()).toBe('Command not worked!');
    expect(navigateRoot).not.toHaveBeenCalled();
    ajaxPostMethod.mockReturnValue(text('Sended'));
    expect(await send()).toBe('Command sent');
    expect(navigateRoot).toHaveBeenCalledWith('/tabs-login/new-dashboard');
    expect(ajaxPostMethod.mock.lastCall?.[1]).toEqual({
      imeiNo: '1',
      manufacturer: 'deepseaNew',
      model: 'DSE',
      command: 'STOP#',
      pass: '4711',
      commandType: 'slaveId',
    });
  });

  it('offers commands that the server lists as bare texts', async () => {
    const { choices, choose, pickFirst } = await open(['RESET#']);
    await choose(0, 1);
    await pickFirst();
    expect(choices()[1].options[1].text).toBe('RESET#');
  });

  it('sends nothing if the customer has moved the device to another vehicle', async () => {
    const { page, choices, choose, goAndComeBack, pickFirst, send } = await open();
    const vehicle = () => page.querySelector('app-plate-combo button')!.textContent!.trim();
    onTestFinished(() => void (VEHICLES['powergen'] = [generator]));
    for (const notice of [send, goAndComeBack]) {
      VEHICLES['powergen'] = [generator];
      await choose(0, 0);
      await choose(0, 1);
      await pickFirst();
      await choose(1, 1);
      VEHICLES['powergen'] = [{ ...generator, plateNo: 'GEN 0218' }];
      await notice();
      expect(common.presentToast).toHaveBeenCalledExactlyOnceWith('This vehicle has another device now. Try again.');
      expect([vehicle(), choices().length]).toEqual(['Select a vehicle', 1]);
      common.presentToast.mockClear();
    }
    expect(ajaxPostMethod).not.toHaveBeenCalled();
  });

  it('clears vehicle and command when the company changes, and says if that has no vehicles', async () => {
    const { page, choices, choose, pickFirst, send } = await open();
    await choose(0, 1);
    await pickFirst();
    await choose(1, 2);
    expect(await send()).toBe('Enter the Commands');
    await choose(0, 2);
    expect(page.querySelector('[aria-invalid=true]'), 'nobody has left the vehicle out').toBeNull();
    expect(choices()).toHaveLength(1);
    expect(page.querySelector('button[type=submit]')).toBeNull();
    expect(common.presentToast).toHaveBeenLastCalledWith('No vehicle in this company');
  });

  it('sends the typed text as it is, unless it is empty', async () => {
    const { page, choose, pickFirst, send } = await open();
    await choose(0, 1);
    await pickFirst();
    await choose(1, 2);
    expect(await send()).toBe('Enter the Commands');
    const box = page.querySelector<HTMLInputElement>('#command-box')!;
    box.value = '  ';
    box.dispatchEvent(new Event('input'));
    ajaxPostMethod.mockReturnValue(of({ status: 'pending' }));
    expect(await send()).toBe('Command not worked!');
    expect(ajaxPostMethod.mock.lastCall?.[1]).toMatchObject({ command: '  ' });
    expect(JSON.stringify(ajaxPostMethod.mock.lastCall?.[1])).not.toContain('pass');
    const clear = page.querySelector<HTMLElement>('[aria-label=Clear]')!;
    clear.click();
    expect(common.presentToast).toHaveBeenLastCalledWith('Your command box is clear');
    clear.click();
    expect(common.presentToast).toHaveBeenLastCalledWith('Nothing to clear in command box');
  });
});
