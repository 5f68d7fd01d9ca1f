import { inject, Pipe, type PipeTransform } from '@angular/core';
import { FleetStore } from '../../services/fleet-store';

/** A vehicle that an answer names in English alone, by its name in both languages. */
@Pipe({ name: 'fullPlate' })
export class FullPlate implements PipeTransform {
  private readonly fleet = inject(FleetStore);
  readonly transform = (name: unknown) => this.fleet.plateOf(String(name ?? ''));
}
