import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { NamePipe, TextPipe } from '../../services/texts';
import type { Fact } from './facts';

/** Shows records that the server has sent, with all their values. */
@Component({
  selector: 'app-found-records',
  imports: [NamePipe, TextPipe],
  template: `
    @for (record of records(); track record) {
      <dl class="card facts facts--lines">
        @for (fact of record; track $index) {
          <div>
            <dt>{{ fact.name | t }}</dt>
            <dd>
              <bdi>{{ (fact.name === 'Status' ? (fact.value | t) : (fact.value | name)) || '--' }}</bdi>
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
  readonly records = input.required<readonly (readonly Fact[])[]>();
}
