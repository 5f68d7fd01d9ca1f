/*
 * Builds a form with one severity and three escalation levels, each with a waiting time, a mail
 * address and a phone number. `LEVELS` drives everything: the entry type, the empty record, the
 * field list and the tables in the template are all derived from it. `recordForm` holds the
 * entries, and the template reads and sets the severity through `form.at('severity')`, outside the
 * field tables.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import type { FieldOf } from '../../components/field/entry';
import { FieldTable } from '../../components/record-form/field-table';
import { recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { Segment } from '../../components/segment/segment';
import { TextPipe } from '../../services/texts';

const LEVELS = [1, 2, 3] as const;
type Level = (typeof LEVELS)[number];
/**
 * One flat record instead of a list per level: the level number is part of the key, as in
 * `duration1` or `contact3`, and `severity` stands beside these nine strings.
 */
type Escalation = Record<`duration${Level}` | `email${Level}` | `contact${Level}`, string> & { severity: Severity };

const SEVERITY = ['None', 'Minor', 'Major', 'Critical'] as const;
type Severity = (typeof SEVERITY)[number];

/**
 * Level 2 gives `duration2`, `email2` and `contact2`. The template passes these keys to each
 * level's table, so they have to match the keys in `FIELDS`.
 */
const keysOf = (level: Level) => [`duration${level}`, `email${level}`, `contact${level}`] as const;
/**
 * The cast is needed because `Object.fromEntries` loses the key names.
 */
const EMPTY = Object.fromEntries(LEVELS.flatMap(level => keysOf(level).map(key => [key, '']))) as Omit<
  Escalation,
  'severity'
>;

const FIELDS = LEVELS.flatMap((level): FieldOf<Escalation>[] => [
  { key: `duration${level}`, label: 'Wait for', title: `Level ${level}` },
  { key: `email${level}`, label: 'Mail address', kind: 'mail' },
  {
    key: `contact${level}`,
    label: 'Phone number',
    kind: 'phone',
    // Counts every typed character, including spaces and signs: 15 pass, 16 give the message.
    check: typed => (typed.length > 15 ? 'Enter at most 15 characters.' : undefined),
  },
]);

/** The form for who is told next if nobody reacts to an alert. The server does not accept these entries yet. */
@Component({
  selector: 'app-escalation',
  imports: [FieldTable, FormSubmit, Segment, TextPipe],
  template: `
    <form class="card" [appForm]="form">
      <p>{{ 'These entries are not saved: the service does not accept them yet.' | t }}</p>
      <h2>{{ 'Severity' | t }}</h2>
      <app-segment
        [choices]="severity"
        [chosen]="form.at('severity').value()"
        (chosenChange)="form.at('severity').set($event)"
      />
      <div class="levels">
        @for (level of levels; track level) {
          <app-field-table [form]="form" [only]="keysOf(level)" />
        }
      </div>
      <div class="ends">
        <button type="button" class="btn btn--l btn--quiet" (click)="clearForm()">{{ 'Clear' | t }}</button>
        <button type="submit" class="btn btn--l btn--ink">{{ 'Submit' | t }}</button>
      </div>
    </form>
  `,
  styles: `
    form {
      margin-block-end: var(--edge);
      display: grid;
      justify-items: start;
      gap: 12px;
      max-inline-size: 1040px;
      padding: 16px 20px 20px;
    }
    p {
      color: var(--text-2);
    }
    .levels {
      justify-self: stretch;
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, 240px), 1fr));
      gap: 16px 24px;
    }
  `,
  host: { class: 'to-edge' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EscalationComponent {
  protected readonly severity = SEVERITY;
  protected readonly levels = LEVELS;
  protected readonly keysOf = keysOf;
  protected readonly form = recordForm<Escalation>({
    // Spreads `EMPTY` into a new object on each call, so that no two records share it.
    record: () => ({ ...EMPTY, severity: 'None' }),
    fields: () => FIELDS,
    save: async entered => {
      for (const level of LEVELS)
        console.info(entered[`duration${level}`], entered[`contact${level}`], entered[`email${level}`]);
      return {};
    },
  });

  protected clearForm() {
    // Has to be read before the reset, so that a chosen `Critical`, for example, can be set again
    // afterwards.
    const { severity } = this.form.entered();
    this.form.reset();
    this.form.at('severity').set(severity);
  }
}
