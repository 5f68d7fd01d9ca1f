import { ChangeDetectionStrategy, Component } from '@angular/core';
import { dialogCloser } from '../../services/dialogs';

@Component({
  selector: 'app-track-distance',
  template: `<p>track-distance works!</p>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TrackDistanceComponent {
  getBack = dialogCloser();
}
