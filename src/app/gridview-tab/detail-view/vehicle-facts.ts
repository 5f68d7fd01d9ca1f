/*
 * Lists facts about a vehicle around its address: who or where before it, measurements after it.
 * Both lists are computed from the vehicle's record, so a new record renews them. Whether the
 * record is an employee's decides the first fact and also whether the engine switch appears. The
 * lists leave a missing value empty, and the template turns that into "--".
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { app } from '../../../environments/environment';
import { VehicleAddress } from '../../components/vehicle-address/vehicle-address';
import { isDriven, odometerText, temperaturesOf } from '../../components/vehicle-card/values';
import { VehicleHead } from '../../components/vehicle-head/vehicle-head';
import { VehicleSwitch } from '../../components/vehicle-switch/vehicle-switch';
import { isEmployee, workZoneNames } from '../../domain/live-record';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Texts, TextPipe } from '../../services/texts';

/** The vehicle's name, its address, and the switch that cuts its engine. */
@Component({
  selector: 'app-vehicle-facts',
  imports: [VehicleAddress, VehicleHead, VehicleSwitch, TextPipe],
  template: `
    <app-vehicle-head [vehicle]="vehicle()" />
    <dl class="facts facts--columns">
      @for (fact of before(); track fact.label) {
        <dt>{{ fact.label | t }}</dt>
        <dd>{{ fact.value || '--' }}</dd>
      }
      <dt>{{ 'Location' | t }}</dt>
      <dd><app-vehicle-address [vehicle]="vehicle()" /></dd>
      @for (fact of after(); track fact.label) {
        <dt>{{ fact.label | t }}</dt>
        <dd>
          <bdi class="num">{{ fact.value || '--' }}</bdi>
        </dd>
      }
    </dl>
    @if (!people()) {
      <app-vehicle-switch [vehicle]="vehicle()" hint="Asks for your password" (answered)="answered.emit()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
      padding: 14px 16px;
    }
  `,
  host: { class: 'card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VehicleFacts {
  private readonly texts = inject(Texts);

  readonly vehicle = input.required<LiveVehicleRecord>();
  /** The device has answered a command to cut or release the engine. */
  readonly answered = output();

  protected readonly people = computed(() => isEmployee(this.vehicle()));
  /**
   * This list has one entry in every case: the work zone for an employee, otherwise the person in
   * charge, labelled "Driver" or "Operator".
   */
  protected readonly before = computed(() => {
    const vehicle = this.vehicle();
    if (this.people()) return [{ label: 'Work zone', value: workZoneNames(vehicle) }];
    const operator = this.texts.splitNameArabic(vehicle.operatorName);
    return [{ label: isDriven(vehicle, app.entryPoint) ? 'Driver' : 'Operator', value: operator }];
  });
  /**
   * The order is fixed: last report, then the temperatures as `temperaturesOf` returns them, then
   * the odometer for driven vehicles.
   */
  protected readonly after = computed(() => {
    const { t, n } = this.texts;
    const vehicle = this.vehicle();
    const kilometres = odometerText(vehicle.odometer);
    const facts = [{ label: 'Last report', value: n(vehicle.timeStamp) }];
    // The test is for undefined, not for a falsy value, so a reading of 0 still shows as "0 °C". A
    // missing reading stays empty, without a unit, so that "--" can take its place. A sensor
    // without a name gets the general label.
    for (const { name, value } of temperaturesOf(vehicle))
      facts.push({ label: name ?? 'Temperature', value: value === undefined ? '' : `${n(value)} ${t('°C')}` });
    // A driven vehicle keeps this row even without a reading. The unit is added only to an
    // existing figure, otherwise the row would show a bare "km" instead of "--".
    if (isDriven(vehicle, app.entryPoint))
      facts.push({ label: 'Odometer', value: kilometres ? `${n(kilometres)} ${t('km')}` : '' });
    return facts;
  });
}
