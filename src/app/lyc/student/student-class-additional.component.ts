import { ChangeDetectionStrategy, Component } from '@angular/core';
import ClassAdditionalComponent from '../classdetails/class-additional.component';

/** The form that adds a class, at an address of its own. Not in use yet: part of the agreed interface. */
@Component({
  selector: 'app-student-class-additional',
  imports: [ClassAdditionalComponent],
  template: `<app-class-additional />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StudentClassAdditionalComponent {}
