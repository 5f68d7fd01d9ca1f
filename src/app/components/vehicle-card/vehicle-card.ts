import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { app } from '../../../environments/environment';
import { workZoneNames } from '../../domain/live-record';
import { getModel } from '../../domain/marker/outlines';
import { sidePicture } from '../../domain/marker/side-pictures';
import { ageOf } from '../../domain/report-age';
import { statusLook } from '../../domain/status';
import type { LiveVehicleRecord } from '../../interfaces/live';
import { Minute } from '../../services/minute';
import { DigitsPipe, NamePipe, TextPipe } from '../../services/texts';
import { Chip } from '../mark/mark';
import { ModelStatusComponent } from '../model-status/model-status';
import { Plate } from '../plate/plate';
import { Health } from './health';
import { Sensor } from './sensor';
import { figuresOf, isSlim, kindOf, leadOf, sizeOf, temperaturesOf } from './values';

/** A vehicle with live data, as it looks in every list. */
@Component({
  selector: 'app-gridview-card',
  imports: [Chip, DigitsPipe, Health, ModelStatusComponent, NamePipe, NgTemplateOutlet, Plate, Sensor, TextPipe],
  templateUrl: './vehicle-card.html',
  styleUrl: './vehicle-card.scss',
  host: {
    '[class]': 'look()',
    '[class.on-ink]': 'here()',
    '[class.slim]': 'slim()',
    '[style.block-size.px]': 'size().height',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GridviewCardComponent {
  private readonly minute = inject(Minute);

  readonly commonData = input.required<LiveVehicleRecord>();
  /** Shows the temperature as the most important value. */
  readonly temperatureView = input(false);
  /** Whether this vehicle is the chosen one. */
  readonly here = input(false);
  /** Shows a tick box. Undefined for a card without one. */
  readonly ticked = input<boolean>();
  /** Whether the Tab key reaches this card. In a list, it reaches only one. */
  readonly inOrder = input(true);
  readonly choose = output<LiveVehicleRecord>();
  readonly tick = output<LiveVehicleRecord>();

  protected readonly kind = computed(() => kindOf(this.commonData(), app.entryPoint));
  protected readonly size = computed(() => sizeOf(this.commonData(), app.entryPoint));
  protected readonly look = computed(() => `${this.kind()} st-${statusLook(this.commonData().status).style}`);
  protected readonly drawing = computed(() => getModel(this.commonData().icon));
  /** In the edition "Tavrel", vehicles are drawn from the side in their own colours. */
  protected readonly picture = computed(() => app.appName === 'Tavrel' && sidePicture(this.commonData().icon));
  protected readonly color = computed(() => statusLook(this.commonData().status).color);
  protected readonly time = computed(() => this.commonData().timeStamp?.split(' ') ?? []);
  protected readonly age = computed(() => ageOf(this.commonData(), this.minute.now()));
  protected readonly zones = computed(() => workZoneNames(this.commonData()) || '---');
  protected readonly temperatures = computed(() => temperaturesOf(this.commonData()));
  protected readonly lead = computed(() =>
    this.temperatureView()
      ? { value: this.temperatures()[0]?.value, unit: '°C' }
      : leadOf(this.commonData(), this.kind()),
  );
  protected readonly slim = computed(() => isSlim(this.kind()));
  protected readonly facts = computed(() => figuresOf(this.commonData(), this.kind()));
}
