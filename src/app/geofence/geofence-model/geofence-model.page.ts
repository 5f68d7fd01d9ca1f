import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { app } from '../../../environments/environment';
import { Drawer } from '../../components/drawer/drawer';
import { Field } from '../../components/field/field';
import { MapPanel } from '../../components/map/map-panel';
import { MapView, type OpenMap } from '../../components/map/map-view';
import { type Form, type FormMessage, recordForm } from '../../components/record-form/form';
import { isEqual } from '../../components/record-form/merge';
import { RecordForm } from '../../components/record-form/record-form';
import { storedRow } from '../../components/record-form/stored-row';
import { Search } from '../../components/search/search';
import { Segment } from '../../components/segment/segment';
import type { Position } from '../../domain/place';
import { isWorkforce } from '../../domain/product-mode';
import { pointText, readCircle, readPoint } from '../../domain/zones';
import type { GeofenceZone } from '../../interfaces/zones';
import type { DrawingStep } from '../../services/map/map-adapter';
import { CommonService } from '../../services/common.service';
import { PlaceSearch } from '../../services/map/place-search';
import { AppPlatform } from '../../services/platform/platform';
import { stored } from '../../services/stored';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { ZonesApi } from '../../services/zones/zones-api';
import { GeofenceApi } from '../geofence-api';
import { keyOf } from '../zone-entries';
import {
  circleAt,
  draftOf,
  hoursFault,
  isDrawn,
  newDraft,
  nothingOf,
  type Shape,
  SHAPES,
  shapeOf,
  ZONE_TYPES,
  type ZoneDraft,
} from './draft';
import { ZoneCanvas } from './zone-canvas';

/** Where the map begins if the company has no place of its own. */
const START: Position = { lat: 24.440099, lng: 46.843498 };

/**
 * For each shape, how the user draws it, and the message if it is missing. A screen reader says `step` with the number of
 * each corner, and `done`.
 */
const HOW: Record<Shape, { draw: string; missing: string; step?: string; done: string }> = {
  Circle: {
    draw: 'Tap the map where its centre is',
    missing: 'Please place the circle on the map',
    done: 'The circle is on the map',
  },
  Freeform: {
    draw: 'Tap corner after corner, the last one twice',
    missing: 'Please draw the Freeform',
    step: 'Corner',
    done: 'The area is finished',
  },
  Road: {
    draw: 'Tap along the road, the last point twice',
    missing: 'Please draw the Roadform',
    step: 'Point',
    done: 'The road is finished',
  },
  Landmark: {
    draw: 'Tap the map where it is',
    missing: 'Please place the landmark on the map',
    done: 'The landmark is on the map',
  },
};

/** Checks the name of a work area: the server joins several of them with these characters. */
const area = (typed: string) =>
  isWorkforce(app.entryPoint) && /[,#]/.test(typed) ? 'Enter a name without "," and "#".' : undefined;
const amount = (typed: string) => (Number(typed) > 0 ? undefined : 'Enter a number above 0.');

/** Draws a zone on a map, with a form for its name and limits. The dialog closes with `true` once the zone is saved. */
@Component({
  selector: 'app-geofence-model',
  imports: [MapPanel, DigitsPipe, Drawer, Field, MapView, NgTemplateOutlet, RecordForm, Search, Segment, TextPipe],
  templateUrl: './geofence-model.page.html',
  styleUrl: './geofence-model.page.scss',
  host: { '[class.on-phone]': 'phone' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class GeofenceModelPage {
  private readonly api = inject(GeofenceApi);
  private readonly common = inject(CommonService);
  private readonly places = inject(PlaceSearch);
  private readonly texts = inject(Texts);
  private readonly zones = inject(ZonesApi);
  protected readonly phone = inject(AppPlatform).phone;

  readonly mode = input<'add' | 'edit'>('add');
  /** The zone to change. */
  readonly vinData = input<GeofenceZone>();
  private readonly zone = storedRow(
    () => (this.mode() === 'edit' ? this.vinData() : undefined),
    () => this.zones.list(),
    (rows, zone) => rows.find(row => keyOf(row) === keyOf(zone)),
  );

  protected readonly start = readPoint(stored('defaultLocation')()) ?? START;
  protected readonly zoneTypes = ZONE_TYPES;
  protected readonly how = HOW;
  /** The shapes to choose from. A saved zone keeps its shape, and the work zones of people are always areas. */
  protected readonly shapes = computed((): readonly Shape[] => {
    const known = this.zone() && shapeOf(this.zone()!);
    if (known) return [known];
    return isWorkforce(app.entryPoint) ? ['Freeform'] : SHAPES;
  });

  protected readonly form: Form<ZoneDraft> = recordForm<ZoneDraft>({
    stored: this.zone,
    record: () => (this.zone() ? draftOf(this.zone()!) : newDraft(this.shapes()[0], this.start)),
    fields: ({ shape }) => [
      { key: 'name', label: 'Zone name', required: 'Enter your zone name', check: area },
      { key: 'place', label: 'Shape', required: HOW[shape].missing, whole: true },
      { key: 'speed', label: 'Speed limit', kind: 'number', unit: 'km/h', check: amount },
      { key: 'height', label: 'Maximum height', kind: 'number', unit: 'm', check: amount },
      { key: 'start', label: 'From', kind: 'time' },
      { key: 'end', label: 'To', kind: 'time' },
    ],
    check: draft => (hoursFault(draft) ? { [draft.start ? 'end' : 'start']: 'Enter valid time' } : {}),
    missing: (first): FormMessage => {
      if (first === 'name') return this.draft().name.trim() ? {} : { header: 'Empty', tell: 'Enter your zone name' };
      if (first === 'place') return { tell: HOW[this.draft().shape].missing };
      return { tell: first === 'start' || first === 'end' ? 'Enter valid time' : 'Enter a number above 0.' };
    },
    settle: () => this.chooseOutline(),
    save: async draft => {
      if (await firstValueFrom(this.api.save(draft, this.zone())))
        return { done: true, tell: this.zone() ? 'Your, Zone updated successfully' : 'Your, Zone added successfully' };
      // the form now has the zone as it is stored: a colleague may have moved it
      const { value, before } = this.form.at('place');
      if (isEqual(value(), before())) this.canvas?.begin(draft);
      return { header: 'Error', tell: 'Zone not saved successfully' };
    },
  });
  protected readonly draft = this.form.entered;
  private readonly unfinished = signal(false);
  /** Whether the user still has to be told how to draw. */
  protected readonly asks = computed(() => !this.draft().place.length || this.unfinished());

  /** What a screen reader says about the drawing: nobody who listens can see the map. */
  protected readonly told = signal('');

  protected readonly search = signal('');
  private canvas?: ZoneCanvas;

  protected createMap(open: OpenMap) {
    const drawn = (corners: readonly string[], finished: boolean) => {
      this.set('place', corners);
      this.unfinished.set(!finished);
    };
    this.canvas = new ZoneCanvas(open, drawn, step => this.tell(step));
    this.canvas.begin(this.draft());
    // a new zone begins with a circle
    const circle = readCircle(this.draft().place);
    if (circle) this.tellPlace(circle.centre);
  }

  /**
   * Asks which outline counts, if the user has drawn another one without finishing it. Resolves to false if the user
   * cancels.
   */
  private async chooseOutline(): Promise<boolean> {
    const other = this.canvas?.other ?? [];
    if (!other.length || this.unfinished()) return true;
    const buttons = ['Keep the old one', 'Use the new one'] as const;
    const answer = await this.common.ask({ message: this.texts.t('Use the new outline?'), buttons });
    if (answer === 'Use the new one') this.set('place', other);
    if (answer) this.canvas?.begin(this.draft());
    return !!answer;
  }

  private tell(step: DrawingStep) {
    const { t, n } = this.texts;
    const how = HOW[this.draft().shape];
    this.told.set(step === 'finished' ? t(how.done) : `${t(how.step)} ${n(step)}`);
  }

  private set<K extends keyof ZoneDraft>(key: K, value: ZoneDraft[K]) {
    this.form.at(key).set(value);
  }

  /** Places a circle or a landmark where the user has tapped. Areas and roads are drawn by the map itself. */
  protected put(at: Position) {
    const { shape, range } = this.draft();
    if (isDrawn(shape)) return;
    this.set('place', shape === 'Circle' ? circleAt(at, range) : pointText(at));
    this.canvas?.show(this.draft());
    this.tellPlace(at);
  }

  private tellPlace({ lat, lng }: Position) {
    const { t, n } = this.texts;
    this.told.set(`${t(HOW[this.draft().shape].done)}: ${n(lat.toFixed(4))}, ${n(lng.toFixed(4))}`);
  }

  protected shapeChange(shape: Shape) {
    this.set('shape', shape);
    this.clearMap();
  }

  protected clearMap() {
    this.set('place', nothingOf(this.draft().shape));
    this.unfinished.set(false);
    this.told.set('');
    this.canvas?.show(this.draft());
  }

  protected setType(type: ZoneDraft['type']) {
    this.set('type', type);
    this.canvas?.colour(type);
  }

  protected setRange(metres: number) {
    this.set('range', metres);
    const circle = readCircle(this.draft().place);
    if (!circle) return;
    this.set('place', circleAt(circle.centre, metres));
    this.canvas?.resize(metres);
  }

  /**
   * Searches for a place. Coordinates also place the shape there, a name only moves the map. A shape that was drawn by
   * hand stays.
   */
  protected async getAddressLatlng() {
    const text = this.search();
    const { shape } = this.draft();
    if (!text.trim()) return isDrawn(shape) ? this.canvas?.unpin() : this.clearMap();
    const found = await firstValueFrom(this.places.find(text));
    if (!found || text !== this.search()) return;
    this.canvas?.look(found.at);
    if (!found.exact) void this.common.presentToast('Only the map has moved there', undefined, text.trim());
    else if (isDrawn(this.draft().shape)) this.canvas?.pin(found.at);
    else this.put(found.at);
  }
}
