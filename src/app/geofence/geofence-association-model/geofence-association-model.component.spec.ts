/*
 * Runs the editor of zone links against fake services, from opening it with no, one or several
 * links to what it saves. `open` sets up the services, the session and the vehicles before it
 * creates the component, and returns the handles that the tests type and submit with. The mocks
 * for saving, checking addresses and refreshing are shared by the tests, so `open` clears their
 * calls first.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { storageVariable } from '../../../environments/environment';
import type { ZoneAlertSettings } from '../../interfaces/zone-alerts';
import { FakeMaps } from '../../services/map/testing/fake-map';
import { LostAnswers } from '../../services/server/lost-answers';
import { FakeCommon } from '../../services/testing/fake-common';
import { signIn } from '../../services/testing/sign-in';
import { typing } from '../../services/testing/typing';
import { CacheRefresh } from '../../services/vehicle/cache-refresh';
import { MailCheck } from '../../services/vehicle/mail-check';
import { ZonesApi } from '../../services/zones/zones-api';
import type { ZoneLink } from '../links';
import { ZoneAlertsApi } from '../zone-alerts-api';
import GeofenceAssociationModelComponent from './geofence-association-model.component';

/**
 * Plate number and vehicle id are the same text, and the type is "Circle" even for a road. The
 * address is switched on, so an edited link begins with it in the form.
 */
const link = (id: string, vin: string): ZoneLink => ({
  id,
  vin,
  type: 'Circle',
  plateNo: vin,
  alertDay: 127,
  alertTime: '0:00_23:59',
  validityExp: '2026-10-24',
  emailAddress: 'ops@fleet.example',
  throughEmail: 'true',
});

describe('the editor of zone links', () => {
  const save = vi.fn((_: ZoneAlertSettings) => of(true));
  const checkMails = vi.fn((_: readonly string[]) => of<'valid' | 'invalid'>('valid'));
  const refresh = vi.fn();

  // No link opens the editor for adding, one for editing and more for changing several at once.
  function modeFor({ length }: readonly ZoneLink[]) {
    if (!length) return 'add';
    return length > 1 ? 'multi' : 'edit';
  }

  /** The links as the server lists them: it names the kinds of zones in another way. */
  const listed = (...links: ZoneLink[]) =>
    links.map(row => ({ ...row, id: row.id.replace('geoFence', 'Circle').replace('road', 'Road') }));

  async function open(...links: ZoneLink[]) {
    // Only the recorded calls are forgotten; the default answers of the mocks stay, so saving
    // succeeds and addresses are valid unless a test says otherwise.
    vi.clearAllMocks();
    const common = new FakeCommon();
    const catalogue = () => of({ Circle: { '5-geoFence': { name: 'Yard', latlng: '24,46|24,46.01' } } });
    TestBed.configureTestingModule({
      providers: [
        common.provider,
        new FakeMaps().provider,
        { provide: ZonesApi, useValue: { catalogue, links: () => of(listed(...links)) } },
        { provide: ZoneAlertsApi, useValue: { save } },
        { provide: MailCheck, useValue: { check: checkMails } },
        { provide: CacheRefresh, useValue: { zones: refresh } },
      ],
    });
    signIn();
    storageVariable.groupAndVin = [{ vin: 'V1', plateNo: 'KHB 1', Group: 'North' }];
    const fixture = TestBed.createComponent(GeofenceAssociationModelComponent);
    // Both inputs are set before the first wait, so the form never settles without its mode and
    // links.
    fixture.componentRef.setInput('mode', modeFor(links));
    fixture.componentRef.setInput('multiRow', links);
    await fixture.whenStable();
    const page: HTMLElement = fixture.nativeElement;
    const { type, submit } = typing(fixture);
    return {
      common,
      form: fixture.componentInstance['form'],
      type: (name: string, text: string) => type(page.querySelector<HTMLInputElement>(`[name=${name}]`)!, text),
      submit,
    };
  }

  it('asks for a zone first, then for vehicles', async () => {
    const { common, submit } = await open();
    await submit();
    expect(common.ask.mock.lastCall).toMatchObject([{ header: 'Error', message: 'Please Select GeoZone' }]);
    expect(save).not.toHaveBeenCalled();
  });

  it('leaves a listed address alone, and has a typed one checked', async () => {
    const { common, type, submit } = await open(link('5-geoFence', 'V1'));
    await submit();
    // The address came with the link, so the check gets an empty list and the save goes ahead.
    expect([checkMails.mock.lastCall, save.mock.calls.length]).toEqual([[[]], 1]);

    checkMails.mockReturnValueOnce(of('invalid'));
    // The Arabic comma has to separate addresses and the space at the end has to be ignored. Of
    // the two addresses only the second is new.
    await type('addresses', 'ops@fleet.example، gone@fleet.com '); // as Arabic keyboards and suggestions write it
    await submit();
    expect(checkMails).toHaveBeenCalledWith(['gone@fleet.com']);
    expect(common.presentToast).toHaveBeenLastCalledWith('You have entered an invalid email address!');
    // The one save is from the first submit: the invalid address has stopped the second.
    expect(save).toHaveBeenCalledOnce();
  });

  it('changes exactly the chosen links, and says when that fails', async () => {
    const { common, submit } = await open(link('5-geoFence', 'V1'), link('9-road', 'V2'));
    // Only the next save fails. The second submit gets the default answer again, and only then are
    // the vehicles refreshed.
    save.mockReturnValueOnce(of(false));
    await submit();
    expect(common.presentToast).toHaveBeenLastCalledWith('That did not work. Try again.');
    expect(refresh).not.toHaveBeenCalled();
    await submit();
    // The second entry says "Road" although the type of its link is "Circle", so the kind isn't
    // taken from that field.
    expect(save.mock.lastCall![0].vin).toEqual(['V1#5#Circle#V1', 'V2#9#Road#V2']);
    expect(refresh).toHaveBeenCalledWith(['V1', 'V2']);
  });

  it('changes the links that are left when somebody else has removed some of them', async () => {
    // The links share a zone or a vehicle with one another, so neither alone identifies a link; it
    // takes the pair.
    const links = [link('5-geoFence', 'V1'), link('5-geoFence', 'V2'), link('9-road', 'V1')];
    const { common, submit } = await open(...links);
    const zones = TestBed.inject(ZonesApi);
    // The fake's method is swapped after opening, so the editor has to ask for the current links
    // again when it submits. Only the pair of zone 5 and V2 is left.
    zones.links = () => of(listed(links[1]));
    await submit();
    expect(save.mock.lastCall![0].vin).toEqual(['V2#5#Circle#V2']);
    zones.links = () => of([]);
    await submit();
    expect(common.presentToast).toHaveBeenLastCalledWith(
      'Somebody has deleted or changed this meanwhile. Open it again.',
    );
    // With no link left there is nothing to change, so the second submit shows the message and
    // saves nothing.
    expect(save).toHaveBeenCalledOnce();
  });

  it('asks before another link is added after a lost answer: the first one may be there', async () => {
    const { common, form, submit } = await open();
    // The count rises during the save, which then reports failure. That is how the editor can tell
    // a lost answer from a plain refusal.
    save.mockImplementationOnce(() => {
      TestBed.inject(LostAnswers).count++;
      return of(false);
    });
    form.at('vehicles').set(['V1']);
    form.at('zones').set(['5-geoFence']);
    await submit();
    // A different zone makes this another link and not a repeat of the first, and the question
    // still has to come. "Cancel" keeps the number of saves at one.
    form.at('zones').set(['9-road']);
    common.ask.mockResolvedValue('Cancel');
    await submit();
    expect(common.ask.mock.lastCall).toMatchObject([{ header: 'Did it arrive?' }]);
    expect(save).toHaveBeenCalledOnce();
  });
});
