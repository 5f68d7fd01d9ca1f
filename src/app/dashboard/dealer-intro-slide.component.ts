/*
 * Shows a short welcome with the company's logo, if there is one, and a single button. The button
 * stores that the greeting was seen and then closes the dialog.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { dialogCloser } from '../services/dialogs';
import { Session } from '../services/session';
import { stored } from '../services/stored';
import { TextPipe } from '../services/texts';

/** Greets a dealer, once on each device. */
@Component({
  selector: 'app-dealer-intro-slide',
  imports: [TextPipe],
  template: `
    @if (logo(); as logo) {
      <img height="50" [src]="logo" alt="" />
    }
    <h2>{{ 'Welcome' | t }}</h2>
    <p>{{ 'Every number here is live. Press one to see its vehicles.' | t }}</p>
    <button type="button" class="btn btn--ink" (click)="dismiss()">{{ 'Ok' | t }}</button>
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: 12px;
      padding: 24px;
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DealerIntroSlideComponent {
  private readonly close = dialogCloser();
  private readonly session = inject(Session);

  protected readonly logo = computed(() => {
    const { logo } = this.session.details();
    // The setting 'hideLogo' is a marker, not an image address. It becomes an empty text, for
    // which the template leaves out the image.
    return logo === 'hideLogo' ? '' : logo;
  });

  protected dismiss() {
    // The key and the text 'true' must stay as openDelarIntroModal compares them, or the greeting
    // would open again.
    stored('delarIntro').set('true');
    void this.close();
  }
}
