import { NgComponentOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { from, map } from 'rxjs';
import { Blank } from '../answer/blank';
import { load } from '../../services/load';
import { Screens } from '../../services/screens';

/** Shows a screen inside another one, for example in a tab. It is loaded when it is first shown. */
@Component({
  selector: 'app-tab-screen',
  imports: [Blank, NgComponentOutlet],
  template: `
    @if (screen().value; as screen) {
      <ng-container *ngComponentOutlet="screen" />
    } @else {
      <app-blank form="rows" [answer]="screen()" (again)="screen.again()" />
    }
  `,
  host: { class: 'fills' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TabScreen {
  private readonly screens = inject(Screens);
  readonly name = input.required<string>();
  protected readonly screen = load(this.name, name =>
    from(this.screens.get(name)!.load()).pipe(map(loaded => loaded.default)),
  );
}
