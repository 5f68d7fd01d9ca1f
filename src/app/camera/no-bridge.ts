import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Blank } from '../components/answer/blank';

/** Says that something works in the Android app only. */
@Component({
  selector: 'app-no-bridge',
  imports: [Blank],
  template: `
    <app-blank
      class="card"
      [answer]="{ state: 'ready' }"
      empty="Cameras need the Android app"
      why="Open this page in the app on an Android phone."
    />
  `,
  styles: `
    app-blank {
      min-block-size: 160px;
      margin: var(--edge);
      padding: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoBridge {}
