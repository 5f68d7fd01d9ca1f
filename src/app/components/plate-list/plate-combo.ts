/*
 * Shows the chosen vehicle on a button and keeps a `PlateList` in an overlay below it, which
 * exists only while `open` is true. The parent owns the choice: a pick is emitted as a vehicle's
 * id, and the button changes once `chosen` comes back with it. When the overlay attaches, the
 * focus moves into the list's search field. Picking, Tab and detaching go through `close`, while a
 * click outside sets `open` directly, and that difference decides where the focus ends up.
 */
import { CdkConnectedOverlay, CdkOverlayOrigin } from '@angular/cdk/overlay';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { fullName } from '../../domain/text';
import { TextPipe } from '../../services/texts';
import { Cover } from '../cover/cover';
import { Plate } from '../plate/plate';
import { type Named, PlateList } from './plate-list';

/** A button with the chosen vehicle. It opens a list to choose another one. */
@Component({
  selector: 'app-plate-combo',
  imports: [CdkConnectedOverlay, CdkOverlayOrigin, Cover, Plate, PlateList, TextPipe],
  template: `
    <button
      #button
      cdkOverlayOrigin
      #origin="cdkOverlayOrigin"
      type="button"
      class="in"
      aria-haspopup="dialog"
      [value]="chosen()"
      [attr.aria-expanded]="open()"
      (click)="open.set(!open())"
    >
      @if (vehicle(); as vehicle) {
        <span class="sr">{{ 'Select a vehicle' | t }}:</span>
        @if (both()) {
          <span class="clip">{{ label(vehicle.plateNo) || '--' }}</span>
        } @else {
          <app-plate [name]="vehicle.plateNo" size="s" />
        }
      } @else {
        <span class="clip">{{ 'Select a vehicle' | t }}</span>
      }
    </button>
    <ng-template
      cdkConnectedOverlay
      [cdkConnectedOverlayOrigin]="origin"
      [cdkConnectedOverlayOpen]="open()"
      [cdkConnectedOverlayOffsetY]="4"
      [cdkConnectedOverlayViewportMargin]="8"
      [cdkConnectedOverlayPush]="true"
      [cdkConnectedOverlayMinWidth]="button.offsetWidth"
      (attach)="list()?.focus()"
      (detach)="close()"
      (overlayKeydown)="$event.stopPropagation(); $event.key === 'Tab' && close()"
      (overlayOutsideClick)="open.set(false)"
    >
      <app-plate-list
        role="dialog"
        class="card card--float"
        [style.--count]="vehicles().length"
        [attr.aria-label]="'Select a vehicle' | t"
        [vehicles]="vehicles()"
        [chosen]="chosen()"
        [both]="both()"
        (pick)="pick.emit($event); close()"
        (appCover)="close()"
      />
    </ng-template>
  `,
  styleUrl: './plate-combo.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlateCombo {
  readonly vehicles = input.required<readonly Named[]>();
  readonly chosen = input<string>();
  readonly both = input(false);
  readonly pick = output<string>();

  protected readonly label = fullName;
  protected readonly open = signal(false);
  /**
   * Undefined if nothing is chosen or the chosen id is not among the vehicles; the button then
   * shows its prompt.
   */
  protected readonly vehicle = computed(() => this.vehicles().find(({ vin }) => vin === this.chosen()));
  /**
   * Undefined while the list is closed, as the overlay's template is not rendered then.
   */
  protected readonly list = viewChild(PlateList);
  private readonly button = viewChild.required<ElementRef<HTMLButtonElement>>('button');

  /** Closes the list. The focus goes back to the button, unless the user has clicked elsewhere. */
  protected close() {
    // A click outside has already set `open` to false when the overlay detaches and calls this, so
    // the focus stays where the user clicked. After Escape, `open` is still true, and the button
    // gets the focus.
    if (!this.open()) return;
    // This comes before the focus, so the detach that follows finds the list closed and does
    // nothing more.
    this.open.set(false);
    this.button().nativeElement.focus();
  }
}
