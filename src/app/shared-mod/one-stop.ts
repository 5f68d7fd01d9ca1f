import { FocusKeyManager, type FocusableOption } from '@angular/cdk/a11y';
import { Directionality } from '@angular/cdk/bidi';
import {
  booleanAttribute,
  computed,
  contentChildren,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  Injector,
  input,
  type OnInit,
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
  /** Whether this one is chosen, as the open tab is. The Tab key leads to it, wherever the arrow keys have been. */
  readonly chosen = input(false);

  focus() {
    this.element.focus();
    this.element.scrollIntoView({ block: 'nearest', inline: 'nearest' }); // a part of it in view is enough for `focus`
  }
  /** What the first letters of a list's entry are compared with. */
  getLabel() {
    return this.element.textContent.trim();
  }
}

/**
 * Controls that are one stop for the Tab key. The arrow keys go from one to the next: sideways in a row, up and down in an
 * `appOneStop="list"`, where the first letters of an entry lead to it, too.
 */
@Directive({
  selector: '[appOneStop]',
  host: { '(keydown)': 'walk($event)', '(focusout)': 'leave($event.relatedTarget)' },
})
export class OneStop implements OnInit {
  readonly appOneStop = input<'' | 'list'>('');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly direction = inject(Directionality);
  private readonly stops = contentChildren(Stop, { descendants: true });
  private readonly keys = new FocusKeyManager(this.stops, inject(Injector))
    .withHomeAndEnd()
    .skipPredicate(stop => !stop.appStop());
  private readonly reached = signal<Stop | null>(null);

  /** Where the Tab key stops: at the control that had the focus last or, if one is chosen, at that. */
  readonly current = computed(() => {
    const able = this.stops().filter(stop => stop.appStop());
    return able.find(stop => stop === this.reached()) ?? able.find(stop => stop.chosen()) ?? able[0];
  });

  constructor() {
    inject(DestroyRef).onDestroy(() => this.keys.destroy());
  }

  ngOnInit() {
    if (this.appOneStop() === 'list') this.keys.withTypeAhead();
  }

  reach(stop: Stop) {
    this.reached.set(stop);
    this.keys.updateActiveItem(stop);
  }

  protected walk(event: KeyboardEvent) {
    const isOurs = this.stops().some(({ element }) => element === event.target);
    if (!isOurs) return;
    const isList = this.appOneStop() === 'list';
    this.keys
      .withVerticalOrientation(isList)
      .withHorizontalOrientation(isList ? null : this.direction.value)
      .onKeydown(event);
  }

  protected leave(next: EventTarget | null) {
    if (!this.host.contains(next as Node | null) && this.stops().some(stop => stop.chosen())) this.reached.set(null);
  }
}
