/*
 * Checks what RecordsApi and StudentsApi send and how they read the answers, with a stub in place
 * of AjaxService. The apis function gives the stub one fixed reply and hands out both services
 * together with sent, which returns the arguments of the last request: the address first, then the
 * record.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable, of } from 'rxjs';
import type { ParentListRow, StudentRecord, TagListRow } from '../interfaces/school';
import { AjaxService } from '../services/ajax.service';
import { signIn } from '../services/testing/sign-in';
import { RecordsApi } from './records-api';
import { StudentsApi } from './student/students-api';

/**
 * The id and the mail address differ here on purpose of the tests: p7 is what the server knows the
 * parent by, fax is what was typed.
 */
const parent: ParentListRow = {
  emailAddress: 'p7',
  role: 'Parent',
  parentFsName: 'Huda',
  parentLsName: 'Saleh',
  contactNo: '0551234567',
  address: '4 Al Malaz',
  city: 'Riyadh',
  state: 'Riyadh',
  pin: '11400',
  fax: 'huda@example.com',
};
/**
 * Angular's HttpClient reports a body that is not JSON in this shape: an error object with the
 * body in error.text, even when the status is 200.
 */
const plain = (text: string, status = 200) => ({ status, statusText: '', url: '', error: { text } });

function apis(reply: unknown = {}) {
  // One mock stands behind three methods, so sent finds the last request whichever of them was
  // used.
  const answer = vi.fn((..._: unknown[]) => of(reply));
  const ajax = { ajaxPostMethod: answer, ajaxDeleteWithString: answer, ajaxGetObject: answer };
  TestBed.configureTestingModule({ providers: [{ provide: AjaxService, useValue: ajax }] });
  signIn();
  // This is a function because lastCall has to be read after the request; read here, it would
  // still be undefined.
  const sent = () => answer.mock.lastCall!;
  return { records: TestBed.inject(RecordsApi), students: TestBed.inject(StudentsApi), sent };
}

test('a changed parent keeps the user id, whatever mail address is typed', async () => {
  const { records, sent } = apis();
  await firstValueFrom(records.updateParent({ ...parent, fax: 'new@example.com' }, parent));
  expect(sent()[1]).toEqual({
    emailAddress: 'p7',
    companyId: 'centralregion',
    firstName: 'Huda',
    lastName: 'Saleh',
    addressLine1: '4 Al Malaz',
    fax: 'new@example.com',
    contactNo: '0551234567',
  });
});

test('a student is sent with texts, and with the number of the chosen message', async () => {
  const { students, sent } = apis();
  const student = { rollNo: 7, contactNo: 551234567, messageAlert: '3 - SMS' } as unknown as StudentRecord;
  await firstValueFrom(students.save(student));
  // The number 7 becomes the text '7', while '3 - SMS' is cut down to the number 3.
  expect(sent()[1]).toMatchObject({ rollNo: '7', contactNo: '551234567', messageAlert: 3, mode: 'NEW' });
  expect(sent()[1]).not.toHaveProperty('stin');
  // A second argument turns the save into a change: it is sent as stin, and mode is no longer NEW.
  // A missing message stays null.
  await firstValueFrom(students.save({ ...student, messageAlert: null }, 's1'));
  expect(sent()[1]).toMatchObject({ messageAlert: null, mode: '', stin: 's1' });
});

// The third reply holds the right words, but in error.text and not in message, so it counts as
// refused.
test.each([
  [{ message: 'Added Successfully' }, { done: true, tell: 'Added Successfully' }],
  [{ message: 'Not added' }, { done: false, tell: 'Contact Support team' }],
  [plain('Added Successfully'), { done: false, tell: 'Contact Support team' }],
])('a save that is answered with %o', async (reply, outcome) => {
  expect(await firstValueFrom(apis(reply).records.addParent(parent))).toEqual(outcome);
});

const tag = { tagId: 'A&B +1' } as TagListRow;
// Tags and parents are confirmed in opposite ways: { message: 'success' } deletes a parent but is
// a failure for a tag, and plain text is the reverse. The success texts also differ in the capital
// S.
test.each<[string, unknown, (api: RecordsApi) => Observable<unknown>, boolean, string]>([
  ['tag', plain('deleted'), api => api.deleteTag(tag), true, 'Deleted Successfully'],
  ['tag', { message: 'success' }, api => api.deleteTag(tag), false, 'Try again'],
  ['tag', plain('', 500), api => api.deleteTag(tag), false, 'Try again'],
  ['parent', { message: 'success' }, api => api.deleteParent(parent), true, 'Deleted successfully'],
  ['parent', plain('deleted'), api => api.deleteParent(parent), false, 'Try again'],
])('a %s to delete, answered with %o', async (_, reply, remove, saved, tell) => {
  expect(await firstValueFrom(remove(apis(reply).records))).toEqual({ done: saved, tell });
});

test('an id with special characters reaches the server unchanged', async () => {
  const { records, sent } = apis();
  await firstValueFrom(records.deleteTag(tag));
  // Put into the address as it is, 'A&B +1' would be read back as 'A', since & starts the next
  // parameter. The base lets URL accept a relative address too.
  expect(new URL(String(sent()[0]), 'http://server').searchParams.get('tagId')).toBe(tag.tagId);
});

// Text that cannot be parsed gives an empty list, but a null reply stays null, so the caller can
// tell the two apart.
test.each([
  ['["1","2"]', ['1', '2']],
  ['nonsense', []],
  [null, null],
])('the tags to choose from, out of %o', async (reply, tags) => {
  expect(await firstValueFrom(apis(reply).records.tagIds())).toEqual(tags);
});
