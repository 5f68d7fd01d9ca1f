/*
 * Checks that the parent form refuses a new parent both when the contact number is found in the
 * list of parents and when addParent answers with done false. The two cases run through the same
 * steps and differ in the number typed and in the toast that must come last.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import type { Form } from '../../components/record-form/form';
import { FakeCommon } from '../../services/testing/fake-common';
import { type ParentEntries, RecordsApi } from '../records-api';
import ParentAdditionalComponent from './parent-additional.component';

test.each([
  ['0551000001', 'A parent with this number is in the list already.'],
  ['0551000002', 'Contact Support team'],
])('a new parent with the number %s is refused', async (number, says) => {
  const common = new FakeCommon();
  const api = {
    parents: () => of([{ contactNo: '0551000001' }]),
    // The second number is not in the list, so its toast text has to come from this answer.
    addParent: () => of({ done: false, tell: 'Contact Support team' }),
  };
  TestBed.configureTestingModule({ providers: [common.provider, { provide: RecordsApi, useValue: api }] });
  const { form } = TestBed.createComponent(ParentAdditionalComponent).componentInstance as unknown as {
    form: Form<ParentEntries>;
  };
  for (const key of ['parentFsName', 'parentLsName', 'address', 'pin'] as const) form.at(key).set('1');
  form.at('contactNo').set(number);
  expect(await form.submit()).toBe(false);
  expect(common.presentToast.mock.lastCall?.[0]).toBe(says);
});
