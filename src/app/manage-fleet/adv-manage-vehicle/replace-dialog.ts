import { ChangeDetectionStrategy, Component, input, linkedSignal } from '@angular/core';
import { Segment } from '../../components/segment/segment';
import { Sheet } from '../../components/sheet/sheet';
import { dialogCloser } from '../../services/dialogs';
import { TextPipe } from '../../services/texts';

const WAYS = ['Append', 'Replace'] as const;
type Way = (typeof WAYS)[number];

/**
 * When many vehicles are changed, asks whether the new managers or zones are added to each vehicle's own, or replace
 * them. Closes with the names of what is replaced, or with nothing if the user cancels.
 */
@Component({
  selector: 'app-replace-dialog',
  imports: [Segment, Sheet, TextPipe],
  template: `
    <app-sheet [heading]="heading()">
      @for (name of names(); track name) {
        <div class="part">
          <b>{{ name | t }}</b>
          <app-segment [choices]="ways" [chosen]="wayOf(name)" (chosenChange)="choose(name, $event)" />
        </div>
      }
      <p>
        <b>{{ 'Append' | t }}</b>
        {{ 'button It does not affect the existing information and add new information' | t }}
      </p>
      <p>
        <b>{{ 'Replace' | t }}</b>
        {{ 'button It remove all the existing information and add insert new information' | t }}
      </p>
      <ng-container ngProjectAs="[foot]">
        <button type="button" class="btn btn--l btn--quiet" (click)="close()">{{ 'Cancel' | t }}</button>
        <button type="button" class="btn btn--l btn--ink" (click)="close(replaced())">{{ 'OK' | t }}</button>
      </ng-container>
    </app-sheet>
  `,
  styles: `
    .part {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 12px;
      min-block-size: 48px;
    }
    p {
      margin-block-start: 8px;
      color: var(--text-2);
    }
  `,
  host: { class: 'ion-page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ReplaceDialog {
  readonly heading = input.required<string>();
  /** What to ask about, as text keys. */
  readonly names = input.required<readonly string[]>();
  /** What was replaced according to the last answer. */
  readonly before = input<readonly string[]>([]);

  protected readonly ways = WAYS;
  protected readonly replaced = linkedSignal(() => this.before().filter(name => this.names().includes(name)));
  protected wayOf = (name: string): Way => (this.replaced().includes(name) ? 'Replace' : 'Append');
  protected choose(name: string, way: Way) {
    this.replaced.update(names => [...names.filter(other => other !== name), ...(way === 'Replace' ? [name] : [])]);
  }

  protected readonly close = dialogCloser();
}
