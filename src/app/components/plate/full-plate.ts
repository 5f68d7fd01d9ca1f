import { inject, Pipe, type PipeTransform } from '@angular/core';
import { FleetStore } from '../../services/fleet-store';

/** The vehicle's name in both languages, if only its English name is given. */
@Pipe({ name: 'fullPlate' })
export class FullPlate implements PipeTransform {
  private readonly fleet = inject(FleetStore);
  readonly transform = (name: unknown) => this.fleet.plateOf(String(name ?? ''));
}
