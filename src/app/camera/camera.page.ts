/*
 * Lists the cameras that the phone reports and opens the video of the one that is tapped.
 * `doRefresh` reads the list when the page is shown and on request, and stores it in `deviceList`
 * as a ready or a failed answer. The template draws the rows from its value; if there are none,
 * the blank gets the whole answer, since a failed load and an empty list both come without rows.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { Blank } from '../components/answer/blank';
import { Icon } from '../components/icon/icon';
import { PageFrame } from '../components/page-frame/page-frame';
import type { CameraDeviceEntry } from '../interfaces/diagnostics';
import { CommonService } from '../services/common.service';
import type { Load } from '../services/load';
import { Cameras } from '../services/platform/cameras';
import { TextPipe } from '../services/texts';
import { whenShown } from '../services/while-shown';
import { NoBridge } from './no-bridge';

/** The IP cameras that this phone knows, with a button to add more. */
@Component({
  selector: 'app-camera',
  imports: [Blank, Icon, NoBridge, PageFrame, RouterLink, TextPipe],
  template: `
    <app-frame heading="Cameras" back="/">
      @if (cameras.there) {
        <button end type="button" class="btn btn--icon" [attr.aria-label]="'Refresh' | t" (click)="doRefresh()">
          <app-icon name="arrow-clockwise" />
        </button>
      }
      @if (!cameras.there) {
        <app-no-bridge />
      } @else {
        <div class="acts">
          <a class="btn btn--ink" routerLink="/add-camera"><app-icon name="plus" />{{ 'Add a camera' | t }}</a>
          <button type="button" class="btn" (click)="cameras.addOverWifi()">
            <app-icon name="wifi-high" />{{ 'Add over Wi-Fi' | t }}
          </button>
        </div>
        @for (camera of deviceList().value; track $index) {
          <button type="button" class="card" [disabled]="!camera.devId" (click)="videoSteam(camera)">
            <bdi>{{ camera.devId || '--' }}</bdi>
            @if (camera.devStatus === undefined || camera.devStatus === null) {
              <span>--</span>
            } @else {
              <span>
                <app-icon [name]="isOff(camera) ? 'wifi-slash' : 'wifi-high'" />
                {{ (isOff(camera) ? 'Offline' : 'Online') | t }}
              </span>
            }
          </button>
        } @empty {
          <app-blank class="card" [answer]="deviceList()" empty="No camera yet" (again)="doRefresh()" />
        }
      }
    </app-frame>
  `,
  styleUrl: './camera.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CameraPage {
  protected readonly cameras = inject(Cameras);
  private readonly common = inject(CommonService);
  /**
   * Starts as loading, so the page does not claim an empty list before the first `doRefresh`.
   */
  protected readonly deviceList = signal<Load<readonly CameraDeviceEntry[]>>({ state: 'loading' });
  /**
   * `Number` treats 0 and "0" alike. A status of undefined becomes NaN and is not off, but null
   * becomes 0, which is why the template tests for both before it calls this.
   */
  protected readonly isOff = ({ devStatus }: CameraDeviceEntry) => Number(devStatus) === 0;

  constructor() {
    // Tied to the showing of the page, not to its creation, so the list is read again when the
    // user comes back from adding a camera.
    whenShown(() => this.doRefresh());
  }

  protected doRefresh() {
    // The list comes back directly, not as a promise, so no loading state is set in between. An
    // empty array is truthy and counts as ready; only a missing list is a failure.
    const value = this.cameras.list();
    this.deviceList.set(value ? { state: 'ready', value } : { state: 'failed' });
  }

  /**
   * The status is tested first, so the phone is not called for a camera that is off. A false from
   * `show` means that the app lacks its camera settings, for example the password. Rows without a
   * `devId` do not get here, as their button is disabled.
   */
  protected videoSteam(camera: CameraDeviceEntry) {
    if (this.isOff(camera)) void this.common.presentToast('Device is in offline');
    else if (!this.cameras.show(camera.devId)) void this.common.presentToast('Cameras are not set up in this app');
  }
}
