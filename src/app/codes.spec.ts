/*
 * Checks that codes typed with digits of another script end up with Latin ones. The first group
 * opens each form in `FORMS` against fake services, fills its labelled fields like a user would,
 * and reads back what the fields hold. The last case drives the login form instead, which tries
 * both spellings of a login and so calls its `signIn` input more than once.
 */
import { provideHttpClient } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import AddCameraPage from './camera/add-camera/add-camera.page';
import AddCompanyPage from './delar-application/add-company/add-company.page';
import AddDelarPage from './delar-application/add-delar/add-delar.page';
import VehicleCreationPage from './delar-application/vehicle-creation/vehicle-creation.page';
import { LoginForm } from './components/login-form/login-form';
import { MENU_FORMAT } from './domain/reminders';
import ForgotpassModalPage from './login/forgotpass-modal/forgotpass-modal.page';
import ClassAdditionalComponent from './lyc/classdetails/class-additional.component';
import { ReminderForm } from './maintanence/reminders/reminder-form';
import AdvManageVehicleComponent from './manage-fleet/adv-manage-vehicle/adv-manage-vehicle.component';
import EmployeesModelComponent from './manage-fleet/employees/employees-model.component';
import OperatorformComponent from './manage-fleet/operator/operatorform.component';
import UserformComponent from './manage-fleet/users/userform.component';
import { Cameras } from './services/platform/cameras';
import { FakeCommon } from './services/testing/fake-common';
import { FakeFleet } from './services/testing/fake-fleet';
import { openPage } from './services/testing/kept-page';
import { signIn } from './services/testing/sign-in';
import { typing } from './services/testing/typing';

/** Each form with its labels for codes. Somebody may later type or search for these codes in the other script. */
const FORMS: readonly [string[], Type<unknown>, object?][] = [
  [['User Name'], UserformComponent],
  [['Tag Id', 'License', 'Email Address'], OperatorformComponent],
  [['Employee ID'], EmployeesModelComponent, { mode: 'add' }],
  [['Plate No', 'Registration No'], AdvManageVehicleComponent, { mode: 'add' }],
  [['ID number'], ReminderForm, { writing: MENU_FORMAT }],
  [['Class Id', 'Section Id'], ClassAdditionalComponent],
  [['Login ID'], AddCompanyPage],
  [['Dealer ID', 'GSTIN', 'PAN'], AddDelarPage],
  [['Company ID'], VehicleCreationPage],
  [['Company ID', 'Username'], ForgotpassModalPage],
  [['Camera id'], AddCameraPage],
];

it.each(FORMS)('%s: the digits are read in either script', async (labels, form, inputs = {}) => {
  const cameras = { provide: Cameras, useValue: { there: true } };
  const providers = [
    provideHttpClient(),
    provideHttpClientTesting(),
    new FakeCommon().provider,
    new FakeFleet().provider,
    cameras,
  ];
  // The providers have to be set before the page is created, because TestBed refuses configuration
  // once it has been used to create or inject something.
  TestBed.configureTestingModule({ providers });
  signIn();
  // The copy keeps a form's setup from changing the row in the shared table. Rows without a third
  // element get an empty object.
  const { element, settle } = await openPage(form, { ...inputs });
  const fields = [...element.querySelectorAll('app-field')];
  // The callbacks run side by side: each one fills its field and sends the events before its first
  // `await`, so with two labels both fields are filled before either result is read.
  const stored = labels.map(async label => {
    // The first field whose label contains the text is taken. If none does, the lookup throws and
    // the case fails, so a renamed label cannot go unnoticed.
    const input = fields
      .find(each => each.querySelector('label')!.textContent.includes(label))!
      .querySelector('input')!;
    // The sample mixes two sets of digits: ٢ and ٠ are Arabic-Indic, ۳ is the extended form used
    // in Persian.
    input.value = 'Nº ٢٠۳';
    // Setting `value` from a script fires no events, so both the typing and the leaving of the
    // field have to be sent by hand.
    input.dispatchEvent(new Event('input'));
    input.dispatchEvent(new Event('blur'));
    await settle();
    return input.value;
  });
  // Only the digits may change. A general compatibility normalization (NFKC) would also turn º
  // into a plain o, and this would fail.
  expect(await Promise.all(stored)).toEqual(labels.map(() => 'Nº 203'));
});

it('a login is tried with Latin digits, then as it was typed: so were some stored', async () => {
  TestBed.configureTestingModule({ providers: [new FakeCommon().provider] });
  const fixture = TestBed.createComponent(LoginForm);
  const tried: string[] = [];
  // An empty object does not count as a successful login here, so the form goes on to its next
  // spelling.
  fixture.componentRef.setInput('signIn', async ({ company, user }: Record<string, string>) => {
    tried.push(`${company} ${user}`);
    return {};
  });
  await fixture.whenStable();
  await typing(fixture).send('alnoor٢', 'ali', 'secret');
  expect(tried).toEqual(['alnoor2 ali', 'alnoor٢ ali']);
  await typing(fixture).send('alnoor2', 'ali', 'secret');
  // The list still holds the two earlier attempts. A login typed in Latin digits has just one
  // spelling, so it adds one: 2 + 1 = 3.
  expect(tried).toHaveLength(3);
});
