import { CdkConnectedOverlay, CdkOverlayOrigin, type ConnectedPosition } from '@angular/cdk/overlay';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  model,
  output,
  signal,
  viewChild,
} from '@angular/core';
import type { Load } from '../../services/load';
import { Texts, TextPipe } from '../../services/texts';
import { ScrolledAway } from '../scrolled-away';
import { ComboList, ListEntry, opensList } from './combo-list';

export interface ComboOption<Value> {
  /** As the list shows it. */
  label: string;
  value: Value;
}

/** A list with more options has a search field, and draws only the rows in view. */
export const LONG_LIST = 60;

/** If more options are chosen, the field shows only how many. */
const MOST_NAMES = 99;

/** Below the field or above it; if it fits nowhere, where there is more room. */
const PLACES = (['start', 'end'] as const).flatMap((side): ConnectedPosition[] => [
  { originX: side, originY: 'bottom', overlayX: side, overlayY: 'top', offsetY: 3 },
  { originX: side, originY: 'top', overlayX: side, overlayY: 'bottom', offsetY: -3 },
]);

let boxes = 0;

/** A list that drops down, with tick boxes or for one choice. `chosenChange` comes only after the user has chosen. */
@Component({
  selector: 'app-combo-box',
  imports: [CdkConnectedOverlay, CdkOverlayOrigin, ComboList, ScrolledAway, TextPipe],
  template: `
    <span aria-hidden="true" class="name" [id]="id + '-name'">{{ label() | t }}</span>
    <button
      #field
      cdkOverlayOrigin
      #origin="cdkOverlayOrigin"
      type="button"
      role="combobox"
      class="in"
      aria-haspopup="listbox"
      [value]="text()"
      [attr.aria-labelledby]="id + '-name'"
      [attr.aria-expanded]="isOpen()"
      [attr.aria-controls]="isOpen() ? id : null"
      [attr.aria-activedescendant]="list()?.at()"
      (click)="isOpen() ? close() : open()"
      (keydown)="key($event)"
      (keyup.space)="$event.preventDefault()"
    >
      <bdi class="clip">{{ text() || (placeholder() | t) }}</bdi>
    </button>
    <ng-template
      cdkConnectedOverlay
      [cdkConnectedOverlayOrigin]="origin"
      [cdkConnectedOverlayOpen]="isOpen()"
      [cdkConnectedOverlayPositions]="places"
      [cdkConnectedOverlayMinWidth]="width()"
      [cdkConnectedOverlayMinHeight]="0"
      [cdkConnectedOverlayFlexibleDimensions]="true"
      cdkConnectedOverlayUsePopover="inline"
      [cdkConnectedOverlayViewportMargin]="6"
      (detach)="isOpen.set(false)"
      (overlayOutsideClick)="isOpen.set(false)"
    >
      <app-combo-list
        [id]="id"
        [label]="label()"
        [entries]="entries()"
        [(chosen)]="chosen"
        [one]="one()"
        [long]="entries().length > most"
        [state]="state()"
        [openedBy]="openedBy"
        (closed)="close()"
        (appScrolledAway)="isOpen.set(false)"
      />
    </ng-template>
  `,
  styleUrl: './combo-box.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ComboBox<Value> {
  private readonly texts = inject(Texts);

  readonly label = input.required<string>();
  readonly options = input.required<readonly ComboOption<Value>[]>();
  readonly chosen = model<readonly Value[]>([]);
  /** One choice instead of many. */
  readonly one = input(false);
  readonly placeholder = input('All');
  /** Whether the options have loaded. Without any, the list says it. */
  readonly state = input<Load<unknown>['state']>('ready');
  /** The user has opened a list that did not load. */
  readonly again = output();

  protected readonly id = `combo-${boxes++}`;
  protected readonly most = LONG_LIST;
  protected readonly places = PLACES;
  protected readonly isOpen = signal(false);
  protected readonly width = signal(0);
  protected openedBy?: KeyboardEvent;
  private readonly field = viewChild.required<ElementRef<HTMLButtonElement>>('field');
  protected readonly list = viewChild<ComboList<Value>>(ComboList);

  /** Only an open list reads this: with thousands of options, it takes a moment. */
  protected readonly entries = computed(() => this.options().map(({ label, value }) => new ListEntry(label, value)));
  /** What is chosen, as the field shows it. */
  protected readonly text = computed(() => {
    const { list, n, t } = this.texts;
    const chosen = this.chosen();
    if (!chosen.length) return '';
    if (chosen.length > MOST_NAMES) return `${t('Selected')}: ${n(chosen.length)}`;
    const labels = new Map(this.options().map(({ label, value }) => [value, label]));
    return list(chosen.flatMap(value => labels.get(value) ?? []));
  });

  protected open(key?: KeyboardEvent) {
    if (this.state() === 'failed') this.again.emit();
    const field = this.field().nativeElement;
    field.focus(); // Safari does not focus a button that is clicked
    this.openedBy = key;
    this.width.set(field.offsetWidth);
    this.isOpen.set(true);
  }
  protected close() {
    this.isOpen.set(false);
    this.field().nativeElement.focus();
  }
  protected key(event: KeyboardEvent) {
    if (this.isOpen()) return this.list()?.key(event);
    if (!opensList(event)) return;
    event.preventDefault();
    this.open(event);
  }
}
