import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Texts } from '../../services/texts';

/** "KHB 1207", and in Arabic its letters one by one. */
const TWO_PARTS = /^(\p{L}+|\p{L}ـ?(?: \p{L}ـ?)+) (\p{Nd}+)$/u;

/** How a vehicle is named, everywhere. Letters, one blank and digits make two parts; every other name stands whole. */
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
    /* In a page's header it leaves the title its place. */
    :host([end]) {
      max-inline-size: 50vw;
    }
    /* Only a name gives way where there is no room. */
    :host(:has(b + b)) {
      flex: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Plate {
  private readonly texts = inject(Texts);
  /** The two-language name as the server sends it. */
  readonly name = input.required<string | null | undefined>();
  readonly size = input<'s' | 'm' | 'l'>('m');
  protected readonly parts = computed(() => {
    const name = this.texts.splitNameArabic(this.name());
    const two = TWO_PARTS.exec(name);
    return two ? [two[1], this.texts.n(two[2])] : [name];
  });
}
