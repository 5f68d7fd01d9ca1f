import { Directive, ElementRef, inject, model, signal } from '@angular/core';
import { figureOf } from '../../domain/text';

/**
 * The text in a field for a number. While somebody types, it stays as it is: "1," may become 1.5 or 1,250. Once the
 * field is left, it shows the number that was read.
 */
export class FigureText {
  private readonly typed = signal('');

  /** Takes the whole text of the field, and returns the number in it. */
  take(text: string) {
    this.typed.set(text);
    return figureOf(text);
  }
  leave() {
    this.typed.set('');
  }
  /** The field's text. A number that didn't come from the typed text replaces it. */
  shown<V>(figure: V): V | string {
    const typed = this.typed();
    return typed && figureOf(typed) === figure ? typed : figure;
  }
}

/** Makes an input a field for a number, outside of an `app-field`. */
@Directive({
  selector: 'input[appFigure]',
  host: {
    autocomplete: 'off',
    '[value]': 'text.shown(appFigure())',
    '(input)': 'take()',
    '(blur)': 'text.leave()',
  },
})
export class FigureInput {
  readonly appFigure = model.required<string>();
  private readonly input = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  protected readonly text = new FigureText();

  protected take() {
    this.appFigure.set(this.text.take(this.input.value));
  }
}
