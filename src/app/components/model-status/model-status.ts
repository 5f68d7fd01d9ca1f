import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** A vehicle seen from the side (see `sidePicture`): its body in the status colour, the rest in its own paints. */
@Component({
  selector: 'app-model-status',
  template: `
    <svg viewBox="0 300 1260 615" role="img" [attr.aria-label]="status()">
      @for (layer of model(); track $index) {
        <path [attr.d]="layer" [attr.fill]="$index ? paint()[$index - 1] : color()" />
      }
    </svg>
  `,
  styles: `
    :host,
    svg {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ModelStatusComponent {
  /** Path layers, from the body up. */
  readonly model = input.required<readonly string[]>();
  /** The colours of the layers above the body. */
  readonly paint = input.required<readonly string[]>();
  readonly color = input.required<string>();
  /** In the user's words. */
  readonly status = input('');
}
