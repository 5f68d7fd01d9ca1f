import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonTabs } from '@ionic/angular/ion-tabs';
import { PageFrame } from '../../components/page-frame/page-frame';
import { AppPlatform } from '../../services/platform/platform';
import { PageTrail } from '../../services/shell/page-trail';
import { ChosenChild } from '../chosen-child';
import { ChildTabs } from '../parent-tab/child-tabs';

/** A page for parents with a back button and one column. Among the tabs of a child, it shows the child's name. */
@Component({
  selector: 'app-parent-page',
  imports: [ChildTabs, PageFrame],
  template: `
    <app-frame [heading]="heading()" [leaving]="locationBack" [still]="still()">
      @if (framed && desktop && !alone()) {
        <app-child-tabs tools />
      }
      @if (framed) {
        <b end class="clip">{{ child()?.studentName }}</b>
      }
      <div [class]="still() ? 'fills' : 'column'"><ng-content /></div>
    </app-frame>
  `,
  styleUrl: '../column.scss',
  styles: `
    :host {
      display: contents;
    }
    b {
      margin-inline-end: 8px;
      font: var(--type-button-l);
    }
    .fills {
      block-size: 100%;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ParentPage {
  private readonly trail = inject(PageTrail);
  protected readonly child = inject(ChosenChild).card;
  protected readonly desktop = inject(AppPlatform).desktop;
  protected readonly framed = inject(IonTabs, { optional: true });

  /** A text key. */
  readonly heading = input.required<string>();
  readonly still = input(false);
  /**
   * Whether the page was opened from a tab and covers the tabs: it has to be closed before another tab can be chosen.
   */
  readonly alone = input(false);

  protected readonly locationBack = () => this.trail.leave('/student-dashboard');
}
