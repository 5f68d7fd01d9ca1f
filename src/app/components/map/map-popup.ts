/*
 * Hands its own host element, with the content projected into it, to the map service of the
 * surrounding view, together with the place. The close button only emits `closed`: the popup stays
 * until the parent clears `at`.
 */
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import type { Position } from '../../domain/place';
import { TextPipe, Texts } from '../../services/texts';
import { Icon } from '../icon/icon';
import { MapView } from './map-view';

/** A popup for one place on the map. The map moves until all of it is in view. */
@Component({
  selector: 'app-map-popup',
  imports: [Icon, TextPipe],
  template: `
    <button
      type="button"
      class="btn btn--icon btn--quiet btn--s"
      [attr.aria-label]="'Close' | t"
      (click)="closed.emit()"
    >
      <app-icon name="x" />
    </button>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      position: relative;
      inline-size: max-content;
      max-inline-size: min(320px, 80vw);
      padding: 12px 16px;
      padding-inline-end: 44px;
      overflow-wrap: anywhere;
    }
    :host([hidden]) {
      display: none;
    }
    button {
      position: absolute;
      inset-block-start: 8px;
      inset-inline-end: 8px;
    }
  `,
  host: {
    class: 'card card--float',
    '[dir]': 'texts.dir()',
    '[hidden]': '!at()',
    '[style.box-shadow]': "view.google() ? 'none' : null", // Google's own window already has a shadow
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MapPopup {
  /**
   * Injected without a fallback, so the popup can only be created where a `MapView` is provided.
   */
  protected readonly view = inject(MapView);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly texts = inject(Texts);

  /** The place. Without one, the popup is closed. */
  readonly at = input.required<Position | null | undefined>();
  readonly closed = output();

  constructor() {
    // Runs after rendering, when the element has its content. Signals that `show` reads are
    // tracked as well as `at`.
    afterRenderEffect(() => this.show(this.at() ?? null));
    // The service was given this element, so it is told null before the component goes.
    inject(DestroyRef).onDestroy(() => this.show(null));
  }

  private show(at: Position | null) {
    // Without an open map nothing is passed on.
    const open = this.view.open();
    open?.service.showPopup(open.map, this.element, at);
  }
}
