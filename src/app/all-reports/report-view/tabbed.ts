/*
 * Puts a strip of tabs above projected content. The strip keeps its height while the box below
 * takes the rest and scrolls alone.
 */
import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';
import { Segment } from '../../components/segment/segment';

/** A result with tabs. The content is the chosen tab, and fills the page below them. */
@Component({
  selector: 'app-tabbed',
  imports: [Segment],
  template: `
    <app-segment class="tabs" [choices]="tabs()" [(chosen)]="tab" />
    <div class="ion-content-scroll-host"><ng-content /></div>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      block-size: 100%;
    }
    app-segment {
      flex: none;
      margin: 12px 12px 0;
      scrollbar-width: none;
    }
    div {
      flex: 1;
      min-block-size: 0;
      overflow: hidden auto;
      overscroll-behavior: contain;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Tabbed {
  readonly tabs = input.required<readonly string[]>();
  /**
   * Carries the chosen label in both directions. The content isn't switched here, so the parent
   * has to project what belongs to the new label.
   */
  readonly tab = model.required<string>();
}
