import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { TextPipe, Texts } from '../../services/texts';
import type { Fact } from './facts';

/** Names of numbers that people dial or copy: they keep their Latin digits. */
const CODE = /imei|sim|phone|mobile|contact/i;

/** Shows records that the server has sent, with all their values. */
@Component({
  selector: 'app-found-records',
  imports: [TextPipe],
  template: `
    @for (record of records(); track record) {
      <dl class="card facts facts--lines">
        @for (fact of record; track $index) {
          <div>
            <dt>{{ fact.name | t }}</dt>
            <dd>
              <bdi>{{ shown(fact) || '--' }}</bdi>
            </dd>
          </div>
        }
      </dl>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
    }
    dl {
      padding: 8px 16px;
    }
    dd {
      min-inline-size: 0;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FoundRecords {
  private readonly texts = inject(Texts);
  readonly records = input.required<readonly (readonly Fact[])[]>();

  protected shown({ name, value }: Fact) {
    const { t, n, splitNameArabic } = this.texts;
    if (name === 'Status') return t(value);
    const text = splitNameArabic(value);
    // a long number is one of these, too: whoever registers by phone has it as user name
    return CODE.test(name) || /[a-z]|\d{9}/i.test(text) ? text : n(text);
  }
}
