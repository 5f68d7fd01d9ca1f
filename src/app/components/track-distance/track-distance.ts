import { ChangeDetectionStrategy, Component, ElementRef, inject } from '@angular/core';

@Component({
  selector: 'app-track-distance',
  template: `<p>track-distance works!</p>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TrackDistanceComponent {
  private readonly host: HTMLElement = inject(ElementRef).nativeElement;

  getBack = () => this.host.closest('ion-modal')?.dismiss();
}
