import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { of } from 'rxjs';
import { app } from '../../../environments/environment';
import { Late } from '../../components/answer/late';
import { Icon } from '../../components/icon/icon';
import { Chip } from '../../components/mark/mark';
import { Plate } from '../../components/plate/plate';
import { samePlace, type Position } from '../../domain/place';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { Session } from '../../services/session';
import { DigitsPipe, NamePipe, TextPipe } from '../../services/texts';
import { AddressLookup } from '../../services/vehicle/address-lookup';
import { countersOf, paceOf, type PartialVehicle, statesOf } from './live-values';

/** The live values of the followed vehicle, in two parts that can be folded. */
@Component({
  selector: 'app-live-card',
  imports: [Chip, DigitsPipe, Icon, Late, NamePipe, NgTemplateOutlet, Plate, TextPipe],
  templateUrl: './live-card.html',
  styleUrl: './live-card.scss',
  host: { class: 'card card--float', '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LiveCard {
  private readonly addresses = inject(AddressLookup);
  private readonly session = inject(Session);
  protected readonly fleet = inject(FleetStore);
  protected readonly phone = inject(AppPlatform).phone;

  /** Whether the card shows the plate. On a phone, the title of the page has it already, except for parents. */
  protected readonly plated = computed(() => !this.phone || this.session.kind() === 'parent');

  readonly vehicle = input.required<PartialVehicle>();
  /** Where the vehicle was last seen. */
  readonly place = input.required<Position | null>();

  protected readonly showSwipeModal = signal(true);
  protected readonly toggleShow = signal(false);

  private readonly vin = computed(() => this.vehicle().vin);
  protected readonly pace = computed(() => paceOf(this.vehicle(), app.entryPoint));
  protected readonly counters = computed(() => countersOf(this.vehicle()));
  protected readonly states = computed(() => statesOf(this.vehicle(), this.session.inputs()[this.vin()]));

  /**
   * The place whose address is asked for. A desktop asks for each new place; a phone for the first one, and then only
   * when the user wants it.
   */
  private readonly asked = linkedSignal({
    source: computed(() => (this.phone ? this.place() && this.vin() : this.place())),
    computation: () => untracked(this.place),
  });
  private readonly moved = computed(() => !samePlace(this.asked(), this.place()));
  private readonly answer = load(this.asked, at => (at ? this.addresses.locate(this.vin(), at.lat, at.lng) : of('')));
  /** The address. On a desktop the last one stays until the next one has loaded. */
  protected readonly address = linkedSignal<{ vin: string; answer: { state: string; value?: string } }, string>({
    source: () => ({ vin: this.vin(), answer: this.answer() }),
    computation: ({ vin, answer }, before) => {
      if (answer.state !== 'loading') return answer.value ?? '';
      return before?.source.vin === vin && !this.phone ? before.value : '…';
    },
  });

  /** Whether a button offers to look up the address of the current place. */
  protected readonly askable = computed(() => this.phone && (this.moved() || this.answer().state === 'failed'));

  protected toggleView = () => this.showSwipeModal.update(open => !open);
  protected toggleViews = () => this.toggleShow.update(open => !open);
  protected showLocation = () => (this.moved() ? this.asked.set(this.place()) : this.answer.again());
}
