/*
 * Tests the student form on its rendered page, above all what happens when lists or the student
 * change while the form is open. open() puts fakes behind StudentsApi and SchoolForms and returns
 * the page, a finder for fields and typing helpers. The tests change the data behind the fakes
 * between two steps, then check what the form shows and what reached save().
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import type { StudentRecord } from '../../interfaces/school';
import { FakeCommon } from '../../services/testing/fake-common';
import { typing } from '../../services/testing/typing';
import { Texts } from '../../services/texts';
import { SchoolForms } from '../forms';
import StudentAddtionalComponent from './student-addtional.component';
import { StudentsApi } from './students-api';

const none = () => of([]);
/**
 * Each list is a function, so it is asked anew at every load. Tests replace single lists by
 * spreading this object.
 */
const LISTS = {
  parents: none,
  // Holds both the class in the student that is opened and the one that is stored meanwhile, so
  // either can be shown as a choice.
  classes: () => of(['2', '5']),
  sections: () => of(['A', 'C']),
  tags: none,
  routes: none,
  trips: none,
  stops: none,
  alerts: none,
};

/**
 * `api` is spread after the default choices, so a test that passes its own `choices` replaces the
 * whole set and has to include LISTS itself.
 */
async function open(api: object, forms: object = {}) {
  const common = new FakeCommon();
  TestBed.configureTestingModule({
    imports: [StudentAddtionalComponent],
    providers: [
      common.provider,
      { provide: SchoolForms, useValue: forms },
      { provide: StudentsApi, useValue: { choices: LISTS, ...api } },
    ],
  });
  // Marks every text that goes through t() with an Arabic word. A single translated text on the
  // form would then show up in the first test.
  vi.spyOn(TestBed.inject(Texts), 't').mockImplementation(key => `عربي ${key}`);
  await TestBed.compileComponents(); // loads the map, which the component only defers
  const fixture = TestBed.createComponent(StudentAddtionalComponent);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  // Follows the label's `for` to the element with that id. The label only has to start with the
  // given text, so the first match wins.
  const field = (label: string) => {
    const labels = [...page.querySelectorAll('label')];
    const name = labels.find(({ textContent }) => textContent!.trim().startsWith(label))!;
    return page.querySelector<HTMLInputElement>(`#${name.htmlFor}`)!;
  };
  return { fixture, page, field, ...typing(fixture) };
}

test('a class that is created from here can be chosen at once, and what was typed stays', async () => {
  const classes = ['1'];
  // The push happens when the form is opened, after the lists were first loaded. `void` makes the
  // result undefined, and the new class must appear all the same.
  const forms = { class: vi.fn(async () => void classes.push('2')) };
  const { field, page, type } = await open({ choices: { ...LISTS, classes: () => of([...classes]) } }, forms);
  await type(field('Student Name'), 'Sara');
  [...page.querySelectorAll('button')].find(button => button.textContent!.trim() === 'New class')!.click();
  await vi.waitFor(() => expect(field('Class').textContent).toContain('2'));
  expect(field('Student Name').value).toBe('Sara');
  expect(page.textContent).toContain('optional');
  expect(page.textContent, 'the form keeps to English').not.toContain('عربي');
});

// One new name can only be the parent just created. With two, the form cannot tell which is meant
// and clears the field, even though Karim Haddad was chosen before.
test.each([
  ['chosen, also if another one has the same name', ['Karim Haddad 0559998877'], 'Karim Haddad 0559998877'],
  ['left to the user if a colleague has added one meanwhile, too', ['Karim Haddad 0559998877', 'Omar Nasr'], ''],
])('a parent who is created from here is %s', async (_, added, chosen) => {
  const parents = ['Karim Haddad'];
  // push returns the new length, so `!!` gives true. A false result would end createParent()
  // before it compares the lists.
  const parent = vi.fn(async () => !!parents.push(...added));
  // The copy matters: createParent() compares the names from before and after. With one shared
  // array, the earlier list would contain the new name too, and no name would count as added.
  const choices = { ...LISTS, parents: () => of([...parents]) };
  const { field, fixture, page } = await open({ choices }, { parent });
  // Brackets reach the protected `form`, which a dot would not compile for.
  fixture.componentInstance['form'].at('parentName').set('Karim Haddad');
  await fixture.whenStable();
  expect(field('Parent Name').value).toBe('Karim Haddad');
  [...page.querySelectorAll('button')].find(button => button.textContent!.trim() === 'New parent')!.click();
  await vi.waitFor(() => expect(field('Parent Name').value).toBe(chosen));
});

test('a child keeps its parent if the list of parents does not load after a new one was created', async () => {
  // The first answer fills the field and the second is the list from before the creation. Whatever
  // is asked after that gets null.
  const answers = [of(['Karim Haddad']), of(['Karim Haddad']), of(null)];
  const parents = vi.fn(() => answers.shift() ?? of(null));
  const { field, fixture, page } = await open({ choices: { ...LISTS, parents } }, { parent: async () => true });
  fixture.componentInstance['form'].at('parentName').set('Karim Haddad');
  await fixture.whenStable();
  [...page.querySelectorAll('button')].find(button => button.textContent!.trim() === 'New parent')!.click();
  // The fourth call is the last one needed: the first load, the names before, the reload of the
  // lists and the names after. Checking the field earlier could pass before the failed answer has
  // arrived.
  await vi.waitFor(() => expect(parents.mock.calls.length).toBeGreaterThan(3));
  await fixture.whenStable();
  expect(field('Parent Name').value).toBe('Karim Haddad');
});

test('a new section is not saved with the class that somebody else has chosen meanwhile, before the user sees it', async () => {
  const student = { stin: '7', classId: '2', sectionId: 'A', tagId: 'T1' } as StudentRecord;
  const save = vi.fn((_: object) => of({ done: true }));
  // The input says class 2, but the list that the form reads the stored student from already says
  // class 5.
  const { field, fixture, submit, type } = await open({ list: () => of([{ ...student, classId: '5' }]), save });
  fixture.componentRef.setInput('value', student);
  await fixture.whenStable();
  await type(field('Section'), 'C');
  await submit();
  // The first submit saves nothing and brings class 5 into view. Only the second, made with that
  // class on the screen, sends it together with section C.
  expect([save.mock.calls, field('Class').value]).toEqual([[], '5']);
  await submit();
  expect(save.mock.lastCall![0]).toMatchObject({ classId: '5', sectionId: 'C' });
});

test('a trip that somebody else has renamed since it was chosen is not saved, and the new name is offered', async () => {
  const trips = ['Route 1 morning', 'Route 2 morning'];
  const student = {
    stin: '7',
    classId: '2',
    sectionId: 'A',
    tagId: 'T1',
    pickupTrip: 'Route 1 morning',
  } as StudentRecord;
  // Would accept anything, so it is the form alone that has to hold back the old name.
  const save = vi.fn((_: object) => of({ done: true }));
  const choices = { ...LISTS, trips: () => of([...trips]) };
  const { field, fixture, page, submit, type } = await open({ list: () => of([student]), save, choices });
  fixture.componentRef.setInput('value', student);
  await fixture.whenStable();
  await type(field('Pickup Trip'), 'Route 2 morning');
  // Changes the list after the choice was made. The form still offers the old name, but on submit
  // gone() reads the list again, misses 'Route 2 morning' and returns pickupTrip, so save() is not
  // reached.
  trips[1] = 'Route 2 early';
  await submit();
  expect(save).not.toHaveBeenCalled();
  expect(page.textContent).toContain('Somebody has changed this meanwhile.');
  // This choice exists only because gone() had the trips loaded again when it found the old name
  // missing.
  await type(field('Pickup Trip'), 'Route 2 early');
  await submit();
  expect(save.mock.lastCall![0]).toMatchObject({ pickupTrip: 'Route 2 early' });
});
