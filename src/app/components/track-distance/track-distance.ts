import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';

@Component({
  selector: 'app-track-distance',
  template: `<p>track-distance works!</p>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TrackDistanceComponent {
  private readonly modals = inject(ModalController);

  getBack = () => this.modals.dismiss();
}
