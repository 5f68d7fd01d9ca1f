import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  signal,
} from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import { Field } from '../../components/field/field';
import { Sheet } from '../../components/sheet/sheet';
import { tripByHand, type TripTimes } from '../../components/trip-card/written-trips';
import { Device } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import { NewTrips } from '../new-trips';

const NONE: TripTimes = { fromdate: '', fromtime: '', todate: '', totime: '' };

/** Enters the beginning and the end of a trip. Closes with true once the server has it. */
@Component({
  selector: 'app-manual-trip',
  imports: [Field, Sheet, TextPipe],
  template: `
    <app-sheet title="Are you sure?">
      <form id="manual-trip" novalidate (submit)="$event.preventDefault(); save()">
        <p>{{ 'It will start a new trip' | t }}</p>
        @for (part of parts; track part.caption) {
          <fieldset>
            <legend>{{ part.caption | t }}</legend>
            @for (field of part.fields; track field.name) {
              <app-field [label]="field.label" [error]="faults()[field.name]">
                <input
                  #entry
                  class="in"
                  [type]="field.type"
                  [name]="field.name"
                  [attr.aria-invalid]="!!faults()[field.name]"
                  (input)="enter(field.name, entry.value)"
                />
              </app-field>
            }
          </fieldset>
        }
      </form>
      <ng-container ngProjectAs="[foot]">
        <button type="button" class="btn btn--l" (click)="close()">{{ 'Cancel' | t }}</button>
        <button type="submit" class="btn btn--l btn--ink" form="manual-trip">{{ 'Ok' | t }}</button>
      </ng-container>
    </app-sheet>
  `,
  styleUrl: './manual-trip.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ManualTrip {
  private readonly modals = inject(ModalController);
  private readonly newTrips = inject(NewTrips);

  readonly vin = input.required<string>();

  protected readonly parts = [
    { caption: 'From Date and Time', fields: fields('fromdate', 'fromtime') },
    { caption: 'To Date and Time', fields: fields('todate', 'totime') },
  ];
  private readonly times = signal(NONE);
  private readonly tried = signal(false);
  protected readonly faults = computed(() => (this.tried() ? faultsOf(this.times()) : {}));

  constructor() {
    const host: HTMLElement = inject(ElementRef).nativeElement;
    if (inject(Device).phone) return; // there it is a page, and the phone's back button leaves it
    // a tap beside it would lose what was entered
    afterNextRender(() => {
      const dialog = host.closest('ion-modal');
      if (dialog) dialog.canDismiss = async (_, role) => role !== 'backdrop';
    });
  }

  protected enter(name: keyof TripTimes, value: string) {
    this.times.update(times => ({ ...times, [name]: value }));
  }

  protected async save() {
    this.tried.set(true);
    if (Object.keys(this.faults()).length) return;
    if (await this.newTrips.add(tripByHand(this.vin(), this.times()))) await this.close(true);
  }

  protected close = (started = false) => this.modals.dismiss(started);
}

const fields = (date: keyof TripTimes, time: keyof TripTimes) => [
  { name: date, type: 'date', label: 'Date' },
  { name: time, type: 'time', label: 'Time' },
];

type Faults = Partial<Record<keyof TripTimes, string>>;

/** What is still to be entered. */
export function faultsOf(times: TripTimes): Faults {
  const { fromdate, fromtime, todate, totime } = times;
  const missing = Object.entries(times).filter(([, value]) => !value);
  if (missing.length)
    return Object.fromEntries(
      missing.map(([name]) => [name, name.endsWith('date') ? 'Enter a date.' : 'Enter a time.']),
    );
  return `${todate} ${totime}` < `${fromdate} ${fromtime}` ? { todate: 'Enter an end after the start.' } : {};
}
