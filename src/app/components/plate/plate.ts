import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Texts } from '../../services/texts';

/** A plate such as "KHB 1207". In Arabic, there are blanks between its letters. */
const TWO_PARTS = /^(\p{L}+|\p{L}ـ?(?: \p{L}ـ?)+) (\p{Nd}+)$/u;

/**
 * A vehicle's name, as it looks on every screen. Letters, a blank and digits are shown as a plate with two parts; any
 * other name as it is.
 */
@Component({
  selector: 'app-plate',
  template: `<span class="plate" [class]="'plate--' + size()" [attr.title]="parts()[1] ? null : parts()[0]"
    ><b>{{ parts()[0] || '--' }}</b>
    @if (parts()[1]) {
      <b>{{ parts()[1] }}</b>
    }
  </span>`,
  styles: `
    :host {
      display: inline-flex;
      min-inline-size: 0;
      max-inline-size: 100%;
    }
    /* In a page's header, a long name gets shorter to leave room for the title. */
    :host([end]) {
      max-inline-size: 50vw;
    }
    /* Plates are never shortened, only names. */
    :host(:has(b + b)) {
      flex: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Plate {
  private readonly texts = inject(Texts);
  /** The name in both languages, as the server sends it. */
  readonly name = input.required<string | null | undefined>();
  readonly size = input<'s' | 'm' | 'l'>('m');
  protected readonly parts = computed(() => {
    const name = this.texts.splitNameArabic(this.name());
    const two = TWO_PARTS.exec(name);
    return two ? [two[1], this.texts.n(two[2])] : [name];
  });
}
