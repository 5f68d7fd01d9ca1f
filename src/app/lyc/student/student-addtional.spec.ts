import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { FakeCommon } from '../../services/testing/fake-common';
import { Texts } from '../../services/texts';
import { SchoolForms } from '../forms';
import StudentAddtionalComponent from './student-addtional.component';
import { StudentsApi } from './students-api';

test('a class that is created from here can be chosen at once, and what was typed stays', async () => {
  const classes = ['1'];
  const forms = { class: vi.fn(async () => void classes.push('2')) };
  const none = () => of([]);
  const choices = {
    parents: none,
    sections: none,
    tags: none,
    routes: none,
    trips: none,
    stops: none,
    alerts: none,
    classes: () => of([...classes]),
  };
  const common = new FakeCommon();
  TestBed.configureTestingModule({
    imports: [StudentAddtionalComponent],
    providers: [
      common.provider,
      { provide: SchoolForms, useValue: forms },
      { provide: StudentsApi, useValue: { choices } },
    ],
  });
  vi.spyOn(TestBed.inject(Texts), 't').mockImplementation(key => `عربي ${key}`);
  await TestBed.compileComponents(); // loads the map, which the component only defers
  const fixture = TestBed.createComponent(StudentAddtionalComponent);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const labels = [...page.querySelectorAll('label')];
  const field = (label: string) => {
    const name = labels.find(({ textContent }) => textContent!.trim().startsWith(label))!;
    return page.querySelector<HTMLInputElement>(`#${name.htmlFor}`)!;
  };
  const name = field('Student Name');
  name.value = 'Sara';
  name.dispatchEvent(new Event('input'));
  [...page.querySelectorAll('button')].find(button => button.textContent!.trim() === 'New class')!.click();
  await vi.waitFor(() => expect(field('Class').textContent).toContain('2'));
  expect(name.value).toBe('Sara');
  expect(page.textContent).toContain('optional');
  expect(page.textContent, 'the form keeps to English').not.toContain('عربي');
});
