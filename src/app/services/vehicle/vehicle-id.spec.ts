/*
 * Runs VehicleId.draw against a fake server and records each id that it asks about. The answer
 * 'available' means that the id is taken, 'notavailable' that it is free.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { AjaxService } from '../ajax.service';
import { signIn } from '../testing/sign-in';
import { VehicleId } from './vehicle-id';

/** What the server says of each id that it is asked about. */
async function draw(
  range: unknown,
  answer: (id: string, asked: number) => string | null,
  customer?: { company: string; range: number },
) {
  const asked: string[] = [];
  const ajax = {
    ajaxGetPerference: () => of(range),
    ajaxGetWithString: (url: string) => {
      const id = url.split('vin=')[1];
      asked.push(id);
      // The id is pushed first, so the count passed to answer starts at 1.
      return of(answer(id, asked.length));
    },
  };
  TestBed.configureTestingModule({ providers: [{ provide: AjaxService, useValue: ajax }] });
  signIn();
  return { id: await TestBed.inject(VehicleId).draw(undefined, customer), asked };
}

test('a new vehicle gets the first free id of the company, and none is asked for twice', async () => {
  // The ids run from 100 to 139, and 39 are reported taken, so the draw has to go through all 40
  // to find the free one.
  const { id, asked } = await draw('40', (_, asked) => (asked < 40 ? 'available' : 'notavailable'));
  expect(id).toBe(asked.at(-1));
  expect(new Set(asked).size).toBe(40);
  expect(asked.every(id => /^centralregion1[0-3]\d$/.test(id))).toBe(true);
});

test('a dealer draws an id for a customer', async () => {
  // The server gives no range here, which alone would allow one try; the customer's 3 allows 100
  // to 102.
  const { id } = await draw(null, (_, asked) => (asked < 3 ? 'available' : 'notavailable'), {
    company: 'acme',
    range: 3,
  });
  expect(id).toMatch(/^acme10[0-2]$/);
});

// The last column counts the questions: the range limits them, 900 caps them, and a missing answer
// ends the draw.
test.each<[string, unknown, () => string | null, number]>([
  ['all of them are taken', 3, () => 'available', 3],
  ['the company may draw nobody knows how many', null, () => 'available', 1],
  ['nobody says whether it is free', 900, () => null, 1],
  ['nine hundred were taken', 5000, () => 'available', 900],
])('there is no id when %s', async (_, range, answer, times) => {
  const { id, asked } = await draw(range, answer);
  expect([id, asked.length]).toEqual([null, times]);
});
