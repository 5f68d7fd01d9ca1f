import { ChangeDetectionStrategy, Component } from '@angular/core';
import { dialogCloser } from '../../services/dialogs';

/** Not in use yet: part of the agreed interface. */
@Component({
  selector: 'app-track-distance',
  template: `<p>track-distance works!</p>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class TrackDistanceComponent {
  getBack = dialogCloser();
}
