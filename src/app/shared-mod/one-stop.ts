import { FocusKeyManager, type FocusableOption } from '@angular/cdk/a11y';
import { Directionality } from '@angular/cdk/bidi';
import {
  booleanAttribute,
  computed,
  contentChildren,
  Directive,
  ElementRef,
  inject,
  Injector,
  input,
  signal,
} from '@angular/core';

/** One of the controls in an `appOneStop`. Its value tells whether it can be pressed. */
@Directive({
  selector: '[appStop]',
  host: { '[tabIndex]': 'stops.current() === this ? 0 : -1', '(focus)': 'stops.reach(this)' },
})
export class Stop implements FocusableOption {
  protected readonly stops = inject(OneStop);
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly appStop = input(true, { transform: booleanAttribute });

  focus() {
    this.element.focus();
  }
}

/** Controls in a row that are one stop for the Tab key. The arrow keys go from one to the next. */
@Directive({ selector: '[appOneStop]', host: { '(keydown)': 'walk($event)' } })
export class OneStop {
  private readonly direction = inject(Directionality);
  private readonly stops = contentChildren(Stop, { descendants: true });
  private readonly keys = new FocusKeyManager(this.stops, inject(Injector))
    .withVerticalOrientation(false)
    .withHomeAndEnd()
    .skipPredicate(stop => !stop.appStop());
  private readonly reached = signal<Stop | null>(null);

  /** Where the Tab key stops: at the control that had the focus last. */
  readonly current = computed(() => {
    const able = this.stops().filter(stop => stop.appStop());
    return able.find(stop => stop === this.reached()) ?? able[0];
  });

  reach(stop: Stop) {
    this.reached.set(stop);
    this.keys.updateActiveItem(stop);
  }

  protected walk(event: KeyboardEvent) {
    const isOurs = this.stops().some(({ element }) => element === event.target);
    if (isOurs) this.keys.withHorizontalOrientation(this.direction.value).onKeydown(event);
  }
}
