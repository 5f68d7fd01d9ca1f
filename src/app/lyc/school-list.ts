import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { PageFrame } from '../components/page-frame/page-frame';
import type { Register } from '../components/register/register';
import { RegisterView } from '../components/register/register-view';
import { AppPlatform } from '../services/platform/platform';

type Column<Row> = readonly [head: string, field: keyof Row & string, exported?: string];

/**
 * Describes a list of the school's office. Its column heads are the same in every language, and its exports have all
 * rows. On phones, rows stay chosen after a form has closed.
 */
export function schoolList<Row extends object>({
  columns,
  say,
  ...list
}: Omit<Register<Row>, 'columns' | 'exports'> & { columns: readonly Column<Row>[] }): Register<Row> {
  const { phone } = inject(AppPlatform);
  return {
    printTitle: list.title,
    keepsChoice: () => phone,
    ...list,
    columns: columns.map(([head, field]) => ({ head, field, asWritten: true })),
    exports: columns.map(([head, field, exported = head]) => ({ head: exported, value: row => row[field] })),
    exportsAll: true,
    say: {
      blank: '----',
      pickToDelete: 'Please select a row to delete',
      sure: 'Delete ',
      lost: 'Are you sure you want to delete?',
      ...say,
    },
  };
}

/** A page that consists of one list. */
@Component({
  selector: 'app-school-list',
  imports: [PageFrame, RegisterView],
  template: `
    <app-frame [heading]="heading()" [still]="true">
      <div class="stack"><app-register class="fills" [of]="of()" /></div>
    </app-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SchoolList<Row extends object> {
  readonly heading = input.required<string>();
  readonly of = input.required<Register<Row>>();
}
