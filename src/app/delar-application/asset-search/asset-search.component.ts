/*
 * Sends a number and its chosen kind to the look-up service and shows the facts that come back.
 * The form holds both the choice and the number, and saving it means searching: save passes them
 * to search, which writes the result to data, from which the template draws. A refusal empties the
 * list and is told as a warning in the server's words. If no answer comes, the previous result
 * stays on the screen.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Field } from '../../components/field/field';
import type { Fact } from '../../components/found-records/facts';
import { FoundRecords } from '../../components/found-records/found-records';
import { PageFrame } from '../../components/page-frame/page-frame';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { Segment } from '../../components/segment/segment';
import { answerOf } from '../../services/answer-of';
import { TextPipe } from '../../services/texts';
import { LookUpApi } from '../found-records/look-up-api';

/**
 * The keys are the choices of the segment and the values of the form's option. The type goes into
 * the request, so SIM with 89 asks for type=sim and data=89.
 */
const OPTIONS = {
  SIM: { type: 'sim', hint: 'Enter SIM number' },
  IMEI: { type: 'imei', hint: 'Enter IMEI number' },
};
type Option = keyof typeof OPTIONS;

interface Search {
  option: Option | '';
  value: string;
}

/** Finds out who has a SIM card or a device. */
@Component({
  selector: 'app-asset-search',
  imports: [Field, FormSubmit, FoundRecords, PageFrame, Segment, TextPipe],
  template: `
    <app-frame heading="Asset Search" back="/tabs-login/new-dashboard">
      <div class="look-up">
        <form class="card" [appForm]="form">
          <app-segment
            class="seg--l"
            [choices]="options"
            [chosen]="$any(form.at('option').value())"
            (chosenChange)="form.at('option').set($event)"
          />
          <app-field [at]="form.at('value')" />
          <button type="submit" class="btn btn--l btn--ink">{{ 'Search' | t }}</button>
        </form>
        <app-found-records [records]="data()" />
      </div>
    </app-frame>
  `,
  styleUrl: '../../components/found-records/look-up.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AssetSearchComponent {
  private readonly api = inject(LookUpApi);

  protected readonly options = Object.keys(OPTIONS) as Option[];
  protected readonly data = signal<readonly (readonly Fact[])[]>([]);

  protected readonly form = recordForm<Search>({
    record: () => ({ option: '', value: '' }),
    // The fields depend on the record, so the hint follows the chosen option. While the option is
    // still empty, the && stops before OPTIONS is read with a key that it lacks.
    fields: ({ option }) => [
      { key: 'option', label: 'Search by', kind: 'choice', required: 'Choose what to search by.' },
      { key: 'value', label: 'Number', kind: 'digits', required: true, hint: option && OPTIONS[option].hint },
    ],
    missing: () => ({ header: 'warning', tell: 'Please select a search option and enter a value.' }),
    // The fallback satisfies the type: option is a required field, so a form without a choice is
    // stopped before it gets here.
    save: ({ option, value }) => this.search(OPTIONS[option || 'SIM'].type, value.trim()),
  });

  private async search(type: string, value: string): Promise<Outcome<Search>> {
    const answer = await answerOf(this.api.details(type, value), 'away');
    if (answer === 'away') return { tell: 'Something went wrong' };
    const isFound = 'facts' in answer;
    // The list component takes several records, so the single one is wrapped in a list.
    this.data.set(isFound ? [answer.facts] : []);
    return isFound ? {} : { header: 'warning', tell: answer.refused };
  }
}
