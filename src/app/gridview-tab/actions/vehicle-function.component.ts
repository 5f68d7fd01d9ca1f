import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { Screens } from '../../services/screens';
import { Session } from '../../services/session';
import { Texts, TextPipe } from '../../services/texts';
import { OneStop, Stop } from '../../shared-mod/one-stop';
import type { VehicleAction } from './actions';
import { VehicleActions } from './vehicle-actions';

/** The name of the pane's first view, which has the vehicle's map. */
export const FIRST_VIEW = 'gridview';

/**
 * The actions for the chosen vehicle, as a bar. Most of them open a screen in the pane below the bar, others open a
 * page in place of the grid.
 */
@Component({
  selector: 'app-vehicle-function',
  imports: [Icon, OneStop, Stop, TextPipe],
  template: `
    <div role="toolbar" appOneStop>
      @for (action of actions(); track action.name) {
        <button type="button" appStop [attr.aria-pressed]="action.pane && action.pane === pane()" (click)="act(action)">
          <app-icon [name]="action.icon" />
          <span>{{ action.name | t }}</span>
        </button>
      }
    </div>
    @if (pane() !== home) {
      <button type="button" class="close" [attr.aria-label]="'Close' | t" (click)="gridView.emit(home)">
        <app-icon name="x" />
      </button>
    }
  `,
  styleUrl: './vehicle-function.component.scss',
  host: { role: 'group', class: 'card card--float', '[attr.aria-label]': 'name()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleFunctionComponent {
  private readonly offered = inject(VehicleActions);
  private readonly screens = inject(Screens);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);

  /** The chosen vehicle's plate. */
  readonly plateNo = input.required<string>();
  /** What the pane shows now: `FIRST_VIEW`, or the name of a screen. */
  readonly pane = input(FIRST_VIEW);
  /** Asks the pane to show this: `FIRST_VIEW`, or the name of a screen. */
  readonly gridView = output<string>();

  protected readonly home = FIRST_VIEW;
  protected readonly name = computed(() => this.texts.n(this.texts.splitNameArabic(this.plateNo())));
  protected readonly actions = computed(() => {
    const vehicle = this.session.vehicle();
    const actions = vehicle ? this.offered.of(vehicle).filter(action => !action.panelOnly) : [];
    return actions.map(action => {
      const screen = action.screen && this.screens.get(action.screen);
      return { ...action, pane: screen && screen.pane ? screen.name : undefined };
    });
  });

  constructor() {
    const host: HTMLElement = inject(ElementRef).nativeElement;
    // an open screen has a button to close it, which may cover the pressed action: scroll that into view
    afterRenderEffect(() => {
      if (this.pane() !== FIRST_VIEW)
        host.querySelector('[aria-pressed=true]')?.scrollIntoView({ block: 'nearest', inline: 'center' });
    });
  }

  protected act(action: VehicleAction & { pane?: string }) {
    if (!action.pane) void this.offered.run(action, this.session.vehicle()!);
    else this.gridView.emit(action.pane === this.pane() ? FIRST_VIEW : action.pane);
  }
}
