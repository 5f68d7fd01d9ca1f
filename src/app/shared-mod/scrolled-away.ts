import { Directive, ElementRef, inject, output } from '@angular/core';

/**
 * For what lies over the page beside a field: tells when the user scrolls the page below it, since it would not move
 * with its field. It does not listen to `scroll`: a form scrolls by itself when a field gets the focus.
 */
@Directive({
  selector: '[appScrolledAway]',
  host: {
    '(document:wheel)': 'scroll($event.target)',
    '(document:touchmove)': 'scroll($event.target)',
  },
})
export class ScrolledAway {
  private readonly host: HTMLElement = inject(ElementRef).nativeElement;
  readonly appScrolledAway = output();

  protected scroll(target: EventTarget | null) {
    if (!this.host.contains(target as Node)) this.appScrolledAway.emit();
  }
}
