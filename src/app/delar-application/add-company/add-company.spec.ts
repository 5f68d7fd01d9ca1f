import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AjaxService } from '../../services/ajax.service';
import { Dealer } from '../../services/sessions/dealer';
import { Newcomer } from '../../services/sessions/newcomer';
import { FakeCommon } from '../../services/testing/fake-common';
import AddCompanyPage from './add-company.page';
import { accountOf, customerOf, type Entries } from './fields';
import { companyRequest, creationRequest, managerRequest } from './records';

const entries: Entries = {
  companyName: 'Acme Cargo',
  loginId: ' acme ',
  password: 'secret',
  email: 'office@example.com',
  country: 'India',
  contactNo: '0551234567',
  address: '1 King Rd',
  firstName: 'Asha',
  lastname: 'Rao',
  date: '1990-02-03',
  gender: '',
};
const codes = { India: 'IN' };
const today = new Date(2024, 0, 1);

test('a customer is called by the id that the dealer typed', () => {
  const company = customerOf(entries);
  const manager = managerRequest(company, codes, today);
  expect(companyRequest(company, codes)).toMatchObject({
    companyID: 'acme',
    branchID: 'acme',
    companyName: 'Acme Cargo',
    firstName: 'Acme Cargo',
    city: '1 King Rd',
    region: 'Asia/Kolkata',
    countryCode: 'IN',
  });
  expect(manager).toMatchObject({ userName: 'acme', userCountry: 'IN', userExpiryDate: '2024-12-31' });
  expect(creationRequest(manager, '34', false)).toMatchObject({ userId: 'acme-ca', fmid: 'acme', suffix: '34' });
});

test('who registers alone is called by the phone number, and has one login', () => {
  const account = accountOf(entries);
  const manager = managerRequest(account, {}, today);
  const number = '0551234567';
  expect(companyRequest({ ...account, country: 'Chad' }, {})).toMatchObject({
    companyID: number,
    companyName: number,
    password: number,
    firstName: 'Asha',
    region: undefined,
  });
  expect(creationRequest(manager, '21', true)).toMatchObject({
    userId: number,
    companyId: number,
    companyname: 'Asha',
  });
});

test.each([
  ['2024-03-01T09:00', '2025-2-28'],
  ['2024-02-29T09:00', '2025-2-28'],
  ['2024-12-15T09:00', '2025-12-14'],
])('a login that begins on %s ends on %s', (day, end) =>
  expect(managerRequest(customerOf(entries), codes, new Date(day)).userExpiryDate).toBe(end),
);

test('what failed is told, and a new try goes on there without asking again what is there', async () => {
  const asked: string[] = [];
  const replies: Record<string, unknown> = {
    emailvalidation: '{"status":true}',
    contact: { message: 'Not Available' },
    provider: { Message: 'Company added successfully.' },
    newFleetCreation: { result: 'any' },
    companyCreation: {},
  };
  const answer = (url: string) => {
    const name = Object.keys(replies).find(name => url.includes(`/${name}`) && !url.includes('getPreferences'));
    if (name) asked.push(name);
    return of(name ? replies[name] : null);
  };
  const calls = ['ajaxGet', 'ajaxGetWithString', 'ajaxGetPerference', 'ajaxPostWithBody', 'ajaxPostMethod'];
  const common = new FakeCommon();
  TestBed.configureTestingModule({
    providers: [
      { provide: AjaxService, useValue: Object.fromEntries(calls.map(call => [call, answer])) },
      { provide: Dealer, useValue: { company: () => 'najdtrack', suffix: () => '21' } },
      { provide: Newcomer, useValue: { number: () => '' } },
      common.provider,
    ],
  });
  const page = TestBed.createComponent(AddCompanyPage);
  const { form } = page.componentInstance as unknown as { form: AddCompanyPage['form'] };
  for (const [key, value] of Object.entries(entries)) form.at(key as keyof Entries).set(value);

  expect(await form.submit()).toBe(false);
  expect(common.presentToast).toHaveBeenLastCalledWith('Something went wrong');
  expect(asked.splice(0)).toEqual(['emailvalidation', 'contact', 'provider', 'newFleetCreation', 'companyCreation']);

  replies['companyCreation'] = { result: 'updated successfully' };
  expect(await form.submit()).toBe(true);
  expect(asked).toEqual(['companyCreation']);
});
