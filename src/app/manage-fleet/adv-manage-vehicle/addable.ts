import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  input,
  signal,
  viewChild,
  viewChildren,
} from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { TextPipe } from '../../services/texts';
import { PRESS_ADD, TypedLines } from './typed-lines';

/**
 * What became of a typed entry. A `fault` is shown below the line. "told": it was refused too, and the user has already
 * been told why.
 */
export type Addition = 'added' | 'told' | { fault: string };
export type Take = (typed: readonly string[]) => Addition;

/** A list to choose from, with a "+" button that opens a line for adding an entry. */
@Component({
  selector: 'app-addable',
  imports: [Icon, TextPipe],
  template: `
    <div class="line">
      <div class="list"><ng-content /></div>
      <button
        #button
        type="button"
        class="btn btn--icon"
        [attr.aria-label]="label() | t"
        [attr.aria-expanded]="open()"
        (click)="turn()"
      >
        <app-icon [name]="open() ? 'x' : 'plus'" />
      </button>
    </div>
    @if (open()) {
      <div class="line">
        @for (hint of hints(); track hint) {
          <input
            #typed
            class="in"
            autocomplete="off"
            [placeholder]="hint | t"
            [attr.aria-label]="hint | t"
            [attr.aria-invalid]="!!fault()"
            (input)="fault.set('')"
            (keydown.enter)="$event.preventDefault(); add()"
          />
        }
        <button type="button" class="btn" (click)="add()">{{ 'Add' | t }}</button>
      </div>
      @if (fault()) {
        <small role="alert"><app-icon name="warning-circle" />{{ fault() | t }}</small>
      }
    }
  `,
  styleUrl: './addable.scss',
  host: { '(keydown.escape)': 'leave($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Addable {
  private readonly injector = inject(Injector);
  readonly label = input.required<string>();
  /** The hints in the fields of this line. */
  readonly hints = input.required<readonly string[]>();
  /** Called with the typed texts, without blanks around them. */
  readonly take = input.required<Take>();

  protected readonly open = signal(false);
  protected readonly fault = signal('');
  private readonly button = viewChild.required<ElementRef<HTMLButtonElement>>('button');
  private readonly typed = viewChildren<ElementRef<HTMLInputElement>>('typed');

  constructor() {
    const mark = () => {
      const holds = this.texts().some(Boolean);
      if (holds) this.fault.set(PRESS_ADD);
      return holds;
    };
    inject(TypedLines).watch(mark, inject(DestroyRef));
  }

  private texts = () => this.typed().map(({ nativeElement }) => nativeElement.value.trim());

  protected turn() {
    this.open.update(open => !open);
    this.fault.set('');
    afterNextRender({ read: () => this.typed()[0]?.nativeElement.focus() }, { injector: this.injector });
  }

  /** Escape closes the line, and not the form around it. */
  protected leave(press: Event) {
    if (!this.open()) return;
    press.stopPropagation();
    this.turn();
    this.button().nativeElement.focus();
  }

  protected add() {
    const addition = this.take()(this.texts());
    if (addition === 'added') this.open.set(false);
    else if (addition !== 'told') this.fault.set(addition.fault);
  }
}
