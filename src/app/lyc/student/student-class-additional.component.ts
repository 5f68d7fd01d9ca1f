import { ChangeDetectionStrategy, Component } from '@angular/core';
import ClassAdditionalComponent from '../classdetails/class-additional.component';

/** The form that adds a class, at an address of its own. */
@Component({
  selector: 'app-student-class-additional',
  imports: [ClassAdditionalComponent],
  template: `<app-class-additional />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StudentClassAdditionalComponent {}
