/*
 * Offers a text input inside a form field, with a dropdown of the devices whose text contains what
 * has been typed. The typed text lives in the surrounding `Field`; matches, list height and
 * visibility are computed from it, the `devices` input and the `open` signal. Typing reopens the
 * list and drops the highlight, and a click or Enter writes the chosen entry back through `pick`.
 * Pressing the mouse on the list is kept from moving the focus, because a blur of the input would
 * close the list before the click arrived.
 */
import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { ChangeDetectionStrategy, Component, computed, inject, input, signal, viewChild } from '@angular/core';
import { EntryInput, Field } from '../../components/field/field';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import { entryAt } from '../../shared-mod/list-keys';
import { scrollToRow, VirtualList } from '../../shared-mod/virtual-list';

const MOST_ROWS = 5;

/** A field for an IMEI, with suggestions that contain what is typed. */
@Component({
  selector: 'app-imei',
  imports: [EntryInput, TextPipe, VirtualList],
  template: `
    <input
      appEntry
      class="in"
      role="combobox"
      aria-autocomplete="list"
      [attr.aria-expanded]="shown()"
      [attr.aria-controls]="shown() ? id : null"
      [attr.aria-activedescendant]="shown() && here() >= 0 ? id + here() : null"
      (click)="open.set(true)"
      (blur)="open.set(false)"
      (input)="find()"
      (keydown)="key($event)"
    />
    @if (shown()) {
      <cdk-virtual-scroll-viewport
        class="card card--float"
        role="listbox"
        tabindex="-1"
        [id]="id"
        [attr.aria-label]="'Free devices' | t"
        [itemSize]="height"
        [style.block-size.px]="rows() * height"
        (mousedown)="$event.preventDefault()"
      >
        <button
          *cdkVirtualFor="let imei of found(); let place = index"
          type="button"
          role="option"
          tabindex="-1"
          class="num"
          [id]="id + place"
          [style.block-size.px]="height"
          [class.is-here]="place === here()"
          [attr.aria-selected]="place === here()"
          (click)="pick(imei)"
        >
          <bdi>{{ imei }}</bdi>
        </button>
      </cdk-virtual-scroll-viewport>
    }
  `,
  styleUrl: './imei-field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ImeiField {
  protected readonly field = inject(Field);
  readonly devices = input.required<readonly string[]>();

  protected readonly id = `${this.field.id}-devices-`;
  /**
   * Serves as `itemSize` and as the height of each button. The two must agree, or the virtual list
   * computes wrong offsets.
   */
  protected readonly height = inject(AppPlatform).phone ? 48 : 36;
  protected readonly open = signal(false);
  /** The suggestion that the arrow keys have reached. */
  protected readonly here = signal(-1);
  private readonly typed = computed(() => String(this.field.at().value() ?? ''));
  protected readonly found = computed(() => this.devices().filter(imei => imei.includes(this.typed())));
  /**
   * With rows of 36 pixels, 3 matches make a list 108 pixels high, and 20 matches stop at 5 rows
   * or 180 pixels.
   */
  protected readonly rows = computed(() => Math.min(this.found().length, MOST_ROWS));
  /**
   * Stays hidden without matches, and also when the only match is exactly what is typed, as after
   * a pick.
   */
  protected readonly shown = computed(() => this.open() && this.found().some(imei => imei !== this.typed()));
  private readonly view = viewChild(CdkVirtualScrollViewport);

  protected find() {
    this.open.set(true);
    this.here.set(-1);
    this.view()?.scrollToOffset(0);
  }

  protected pick(imei: string) {
    this.field.at().set(imei);
    this.open.set(false);
    this.here.set(-1);
  }

  protected key(event: KeyboardEvent) {
    const { key } = event;
    const chosen = this.found()[this.here()];
    const place = entryAt(event, { here: this.here(), count: this.found().length, seen: this.rows() });
    // The order matters: on a closed list ArrowDown only opens it, and other keys pass through
    // untouched. With no highlight `chosen` is undefined, so Enter also goes on to the surrounding
    // form.
    if (key === 'ArrowDown' && !this.shown()) this.open.set(true);
    else if (!this.shown()) return;
    else if (place !== undefined) this.go(place);
    else if (key === 'Enter' && chosen) this.pick(chosen);
    else if (key === 'Escape') this.open.set(false);
    else return;
    event.preventDefault();
    event.stopPropagation();
  }

  private go(place: number) {
    this.here.set(place);
    scrollToRow(this.view()!, place, this.height);
  }
}
