import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { Blank } from '../../components/answer/blank';
import { Late } from '../../components/answer/late';
import { EntryInput, Field } from '../../components/field/field';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { ChoiceField } from '../../components/record-form/choice';
import { DayField } from '../../components/record-form/day';
import { recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { isSame } from '../../domain/same';
import type { RawDataRequest } from '../../interfaces/diagnostics';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { ExportExcelService } from '../../services/export/export-excel.service';
import { load, type Load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { whenShownAgain, whileShown } from '../../services/while-shown';
import { within } from '../../services/within';
import { VirtualList } from '../../shared-mod/virtual-list';
import {
  type Frame,
  RAW_DATA_DAYS,
  type RawDataDay,
  rawDataRequest,
  type RawDataTimes,
  rawDataTimes,
} from './raw-data';
import { RawDataApi } from './raw-data-api';

/** After this time the spinner goes away, so that the user can go on. The frames are still shown when they come. */
const LONGEST_WAIT_MS = 50_000;

/** The buttons that scroll to the first or the last frame. */
const ENDS = [
  { label: 'To the top', icon: 'arrow-line-up', place: 0 },
  { label: 'To the end', icon: 'arrow-line-down', place: 1 },
];

interface Entries extends RawDataTimes {
  imei: string;
}

/** The raw frames that a tracking device has sent within a part of a day. */
@Component({
  selector: 'app-device-raw-data',
  imports: [
    Blank,
    ChoiceField,
    DayField,
    DigitsPipe,
    EntryInput,
    Field,
    FormSubmit,
    Icon,
    Late,
    PageFrame,
    TextPipe,
    ...VirtualList,
  ],
  templateUrl: './device-raw-data.page.html',
  styleUrl: './device-raw-data.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DeviceRawDataPage {
  private readonly api = inject(RawDataApi);
  private readonly common = inject(CommonService);
  private readonly excel = inject(ExportExcelService);
  private readonly phone = inject(AppPlatform).phone;
  private readonly list = viewChild(CdkVirtualScrollViewport);

  protected readonly rowHeight = this.phone ? 56 : 32;
  protected readonly days = RAW_DATA_DAYS;
  protected readonly ends = ENDS;
  /**
   * The time that "today" refers to. It is updated at midnight, when the user comes back to the page, and when a day is
   * chosen.
   */
  protected readonly now = signal(new Date());
  /** Whether the form is shown. When it is folded away, the frames have the whole page. */
  protected readonly toggle = signal(true);

  private readonly devices = load(() => this.api.devices());
  private readonly first: Entries = { imei: '', ...rawDataTimes('today', this.now()) };
  /** The end that the form has proposed. */
  private proposed = this.first.timeTo;
  protected readonly form = recordForm<Entries>({
    record: () => this.first,
    fields: () => [
      {
        key: 'imei',
        label: 'IMEI',
        kind: 'choice',
        required: 'Choose a device.',
        hint: "Search for IMEI's...",
        choices: this.devices,
        named: true,
      },
      { key: 'date', label: 'Date', kind: 'date', required: true },
      { key: 'timeFrom', label: 'From', kind: 'time', required: true },
      { key: 'timeTo', label: 'To', kind: 'time', required: true },
    ],
    missing: first => ({ tell: first === 'imei' ? 'Please select the IMEI properly' : undefined }),
    save: async ({ imei, ...window }) => {
      await within(LONGEST_WAIT_MS, this.ask(rawDataRequest(imei, window)));
      return {};
    },
  });
  protected readonly day = computed(() =>
    RAW_DATA_DAYS.find(day => rawDataTimes(day, this.now()).date === this.form.entered().date),
  );

  /** The last request that was sent. */
  protected readonly asked = signal<RawDataRequest | null>(null);
  /** The frames with the request for them: the form may show another device by now. */
  protected readonly answer = signal<Load<{ request: RawDataRequest; frames: readonly Frame[] }>>({ state: 'ready' });

  constructor() {
    whileShown(() => {
      let midnight: ReturnType<typeof setTimeout>;
      const turn = () => {
        const now = new Date();
        this.now.set(now);
        midnight = setTimeout(turn, +new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1) - +now);
      };
      turn();
      return () => clearTimeout(midnight);
    });
    // "today" is until now: the device has sent more since the user was here
    whenShownAgain(() => {
      const { date, timeTo } = rawDataTimes('today', new Date());
      const entered = this.form.entered();
      if (entered.date === date && entered.timeTo === this.proposed) this.setEnd(timeTo);
    });
  }

  protected choose(day: RawDataDay) {
    this.now.set(new Date());
    const { date, timeFrom, timeTo } = rawDataTimes(day, this.now());
    this.form.at('date').set(date);
    this.form.at('timeFrom').set(timeFrom);
    this.setEnd(timeTo);
  }

  private setEnd(time: string) {
    this.form.at('timeTo').set(time);
    this.proposed = time;
  }

  protected again() {
    void this.common.waitFor(within(LONGEST_WAIT_MS, this.ask(this.asked()!)));
  }

  private async ask(request: RawDataRequest) {
    this.asked.set(request);
    this.answer.update(last => ({ ...last, state: 'loading' }));
    const frames = await answerOf(this.api.frames(request));
    if (this.asked() !== request) return;
    if (!frames) return this.answer.update(last => ({ ...last, state: 'failed' }));
    // an empty answer has no time either: a later failure would otherwise show how old "no frames" is
    const value = frames.length ? { request, frames } : undefined;
    // whoever asks for the same frames once more goes on reading where they were
    if (!isSame(request, this.answer().value?.request)) this.list()?.scrollToOffset(0);
    this.answer.set({ state: 'ready', value, at: new Date() });
    if (!frames.length) void this.common.presentToast('No data Availabe for this device');
    else if (this.phone) this.toggle.set(false);
  }

  protected scroll(place: number) {
    this.list()?.scrollToOffset(place * this.answer().value!.frames.length * this.rowHeight);
  }

  protected exportContent() {
    const { request, frames = [] } = this.answer().value ?? {};
    if (!frames.length) return this.common.presentToast('No data Available!');
    return this.excel.exportExcel({
      title: `IMEI NO: ${request!.imei}`,
      headers: ['Time Stamps', 'Raw-Data'],
      data: frames.map(frame => [frame?.eventTimeStamp, frame?.rawdata]),
    });
  }
}
