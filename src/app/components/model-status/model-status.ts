import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/**
 * A vehicle from the side (see `sidePicture`). Its body has the colour of the status, the other parts their own
 * colours.
 */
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
  /** The drawing's parts as SVG paths, beginning with the body. */
  readonly model = input.required<readonly string[]>();
  /** The colours of all parts except the body. */
  readonly paint = input.required<readonly string[]>();
  readonly color = input.required<string>();
  /** The status in the user's language. */
  readonly status = input('');
}
