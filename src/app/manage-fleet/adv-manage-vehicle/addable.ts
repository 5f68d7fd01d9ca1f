import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  Injector,
  input,
  signal,
  viewChildren,
} from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { TextPipe } from '../../services/texts';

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
      <!-- Escape closes this line, not the form around it -->
      <div class="line" (keydown.escape)="$event.stopPropagation(); turn(); button.focus()">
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Addable {
  private readonly injector = inject(Injector);
  readonly label = input.required<string>();
  /** The hints in the fields of this line. */
  readonly hints = input.required<readonly string[]>();
  /**
   * Called with the typed texts, without blanks around them. Returns what is wrong with them, or `true` if the user has
   * already been told.
   */
  readonly take = input.required<(typed: readonly string[]) => string | true | void>();

  protected readonly open = signal(false);
  protected readonly fault = signal('');
  private readonly typed = viewChildren<ElementRef<HTMLInputElement>>('typed');

  protected turn() {
    this.open.update(open => !open);
    this.fault.set('');
    afterNextRender({ read: () => this.typed()[0]?.nativeElement.focus() }, { injector: this.injector });
  }

  protected add() {
    const wrong = this.take()(this.typed().map(({ nativeElement }) => nativeElement.value.trim()));
    if (typeof wrong === 'string') this.fault.set(wrong);
    else if (!wrong) this.open.set(false);
  }
}
