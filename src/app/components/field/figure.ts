import { Directive, ElementRef, inject, model, signal } from '@angular/core';
import { figureOf } from '../../domain/text';
import { Texts } from '../../services/texts';

/**
 * The text in a field for a number, or for something else that `read` finds in it. While somebody types, it stays as it
 * is: "1," may become 1.5 or 1,250. Once the field is left, it shows what was read.
 */
export class FigureText {
  private readonly typed = signal('');

  constructor(private readonly read = figureOf) {}

  /** Takes the whole text of the field, and returns the number in it. */
  take(text: string) {
    this.typed.set(text);
    return this.read(text);
  }
  leave() {
    this.typed.set('');
  }
  /** The field's text. A number that didn't come from the typed text replaces it, as it is `written`. */
  shown<V>(figure: V, written: V | string = figure): V | string {
    const typed = this.typed();
    return typed && this.read(typed) === figure ? typed : written;
  }
}

/** Makes an input a field for a number, outside of an `app-field`. */
@Directive({
  selector: 'input[appFigure]',
  host: {
    autocomplete: 'off',
    '[value]': 'text.shown(appFigure(), n(appFigure()))',
    '(input)': 'take()',
    '(blur)': 'text.leave()',
  },
})
export class FigureInput {
  readonly appFigure = model.required<string>();
  private readonly input = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  protected readonly text = new FigureText();
  protected readonly n = inject(Texts).n;

  protected take() {
    this.appFigure.set(this.text.take(this.input.value));
  }
}
