/*
 * Hands the typed camera id to the phone and leaves the page two seconds later. Submitting the
 * form runs `addNewDevice`, which either reports that cameras are not set up or locks the button
 * and starts the timer. The timer and the lock belong to one showing of the page, so leaving it
 * clears both.
 */
import { ChangeDetectionStrategy, Component, inject, signal, viewChild } from '@angular/core';
import { Field } from '../../components/field/field';
import { PageFrame } from '../../components/page-frame/page-frame';
import { type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { Cameras } from '../../services/platform/cameras';
import { TextPipe } from '../../services/texts';
import { whileShown } from '../../services/while-shown';
import { NoBridge } from '../no-bridge';

/** The phone needs a moment to register a camera, and does not say when it is done. */
const REGISTERING_MS = 2000;

interface Entries {
  deviceId: string;
}

/** Registers an IP camera by its id. */
@Component({
  selector: 'app-add-camera',
  imports: [Field, FormSubmit, NoBridge, PageFrame, TextPipe],
  template: `
    <app-frame heading="Add a camera" back="/camera">
      @if (!cameras.there) {
        <app-no-bridge />
      } @else {
        <form class="card card--form" [appForm]="addDevice">
          <app-field [at]="addDevice.at('deviceId')" />
          <button type="submit" class="btn btn--l btn--ink" [disabled]="registering()">
            {{ (registering() ? 'Please Wait!' : 'Add') | t }}
          </button>
        </form>
      }
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddCameraPage {
  protected readonly cameras = inject(Cameras);
  private readonly frame = viewChild.required(PageFrame);
  /**
   * Keeps a second tap from registering the camera again. It stays true after the timer has fired,
   * until the page is left.
   */
  protected readonly registering = signal(false);
  private wait?: ReturnType<typeof setTimeout>;

  protected readonly addDevice = recordForm<Entries>({
    record: () => ({ deviceId: '' }),
    fields: () => [{ key: 'deviceId', label: 'Camera id', kind: 'code', required: 'Enter the id of the camera.' }],
    quiet: () => true,
    save: ({ deviceId }) => this.addNewDevice(deviceId),
  });

  constructor() {
    // if the user leaves the page meanwhile, the app must not go back to the cameras
    whileShown(() => () => {
      clearTimeout(this.wait);
      this.registering.set(false);
    });
  }

  /**
   * A refusal by `add` returns before the lock and the timer are set, so the user can submit
   * again. Otherwise the form gets `done` at once, while the page stays up for the rest of the
   * wait.
   */
  private async addNewDevice(deviceId: string): Promise<Outcome<Entries>> {
    if (!this.cameras.add(deviceId)) return { tell: 'Cameras are not set up in this app' };
    this.registering.set(true);
    this.wait = setTimeout(() => this.frame().leave(), REGISTERING_MS);
    return { done: true };
  }
}
