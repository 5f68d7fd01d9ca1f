import { ChangeDetectionStrategy, Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TextPipe } from '../../services/texts';

/** Stands where a page about the chosen vehicle has none, and leads to the list of all. */
@Component({
  selector: 'app-no-vehicle',
  imports: [RouterLink, TextPipe],
  template: `
    <b>{{ 'Select a vehicle' | t }}</b>
    <a class="btn btn--s" routerLink="/tabs/gridview/All">{{ 'Grid view' | t }}</a>
  `,
  styles: `
    :host {
      block-size: 100%;
      min-block-size: 240px;
    }
  `,
  host: { class: 'none' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoVehicle {}
