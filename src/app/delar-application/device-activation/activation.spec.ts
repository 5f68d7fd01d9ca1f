import { TestBed } from '@angular/core/testing';
import { PageForms } from '../../services/page-forms';
import { FakeCommon } from '../../services/testing/fake-common';
import { openPage } from '../../services/testing/kept-page';
import { ACTIVATION_CHECKS, type ActivationEntries, activationRecord, NEW_ACTIVATION, progress } from './activation';
import DeviceActivationPage from './device-activation.page';

const whole: ActivationEntries = {
  customerName: ' Ali Saleh ',
  address: '7 Olaya St',
  mobile: '0551234567',
  mail: 'ali@mail.example',
  proof: 'PASSPORT NO',
  proofNumber: ' A1234567 ',
  imeiNO: '866000000000017',
  vehNo: 'KHB 1207',
  ChassisNo: 'JN1TBNT30',
  EngineNo: 'QR25',
  papers: [],
};

test.each<[string, ActivationEntries, number]>([
  ['nothing', NEW_ACTIVATION, 0.04],
  ['the device alone', { ...NEW_ACTIVATION, imeiNO: whole.imeiNO }, 0.14],
  ['a device number that is too long', { ...NEW_ACTIVATION, imeiNO: whole.imeiNO + '1' }, 0.04],
  ['all', whole, 0.94],
])('%s is filled in', (_, entries, filled) => expect(progress(entries)).toBeCloseTo(filled));

test.each([
  ['mobile', '+91 5512345678', false],
  ['mobile', '0551234567', true],
  ['imeiNO', '86600000000001A', true],
  ['mail', 'ali@mail', false],
  ['mail', 'a.li+1@mail.info', true],
] as const)('%s %s', (key, typed, right) => expect(!ACTIVATION_CHECKS[key](typed)).toBe(right));

test('the document’s number stands under its type, as it was typed; the mail address is not sent', () =>
  expect(activationRecord(whole)).toEqual({
    imeiNO: '866000000000017',
    customerName: 'Ali Saleh',
    address: '7 Olaya St',
    mobile: '0551234567',
    EngineNo: 'QR25',
    ChassisNo: 'JN1TBNT30',
    vehicleNo: 'KHB 1207',
    'PASSPORT NO': ' A1234567 ',
  }));

test('papers alone are not lost without a question, and move no progress bar', async () => {
  const common = new FakeCommon();
  TestBed.configureTestingModule({ providers: [common.provider] });
  const { element, settle } = await openPage(DeviceActivationPage);
  const picker = element.querySelector<HTMLInputElement>('[type=file]')!;
  Object.defineProperty(picker, 'files', { value: [new File([''], 'passport.jpg')] });
  picker.dispatchEvent(new Event('change'));
  await settle();
  expect(element.querySelector('progress')!.value).toBe(0);

  const forms = TestBed.inject(PageForms);
  common.ask.mockResolvedValueOnce('Stay').mockResolvedValueOnce('Leave');
  expect(await forms.mayLeave()).toBe(false);
  expect(element.textContent).toContain('passport.jpg');
  await new Promise(resolve => setTimeout(resolve));
  expect([await forms.mayLeave(), forms.unsaved()]).toEqual([true, false]);
});
