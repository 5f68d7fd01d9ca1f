/*
 * Suggests IMEI numbers that contain the typed digits and loads the record of the one chosen. Two
 * signals steer it: the typed text drives the suggestions, and the chosen IMEI drives the request
 * for the record. Typing clears the chosen IMEI, so suggestions and record are not on view
 * together. The suggestions merge the fleet's vehicles with the device list from the server.
 */
import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { ChangeDetectionStrategy, Component, computed, inject, signal, untracked, viewChild } from '@angular/core';
import { of } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { FoundRecords } from '../../components/found-records/found-records';
import { Search } from '../../components/search/search';
import { latinDigits, textOf } from '../../domain/text';
import { FleetStore } from '../../services/fleet-store';
import { load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { TextPipe } from '../../services/texts';
import { VirtualList } from '../../shared-mod/virtual-list';
import { DiagnosisApi } from './diagnosis-api';

/** The number of suggestions that are in view without scrolling. */
const ROWS = 8;

/** Finds a device by a part of its IMEI, and shows its record. */
@Component({
  selector: 'app-rir-diagnosis',
  imports: [Blank, FoundRecords, Search, TextPipe, ...VirtualList],
  template: `
    <section class="card">
      <app-search
        hint="Search for IMEI's..."
        [text]="text()"
        (textChange)="search($event)"
        (keydown.enter)="found().length === 1 && submit(found()[0])"
      />
      @if (text().trim() && !imeiNo()) {
        @if (found().length) {
          <cdk-virtual-scroll-viewport
            role="group"
            [attr.aria-label]="'Devices' | t"
            [itemSize]="height"
            [style.--row.px]="height"
            [style.block-size.px]="shown() * height"
          >
            <button *cdkVirtualFor="let each of found()" type="button" (click)="submit(each)">
              <bdi class="num">{{ each }}</bdi>
            </button>
          </cdk-virtual-scroll-viewport>
        } @else if (!imei().value) {
          <app-blank [answer]="imei()" (again)="imei.again()" />
        } @else {
          <p role="status">{{ 'No device has this number' | t }}</p>
        }
      }
    </section>
    @if (imeiNo()) {
      @if (data().value; as facts) {
        <app-found-records [records]="[facts]" />
      } @else {
        <app-blank class="card" [answer]="data()" (again)="data.again()" />
      }
    }
  `,
  styles: `
    section {
      padding: 12px;
    }
    cdk-virtual-scroll-viewport,
    p {
      margin-block-start: 8px;
    }
    p {
      padding: 6px 10px;
      color: var(--text-2);
    }
    button {
      display: flex;
      align-items: center;
      inline-size: 100%;
      block-size: var(--row);
      padding-inline: 10px;
      border-radius: 8px;
      &:hover {
        background: var(--ink-100);
      }
      &:focus-visible {
        outline-offset: -2px;
      }
    }
    app-blank {
      min-block-size: 160px;
    }
  `,
  styleUrl: '../../components/found-records/look-up.scss',
  host: { class: 'look-up' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RirDiagnosisComponent {
  private readonly api = inject(DiagnosisApi);
  private readonly fleet = inject(FleetStore);
  /**
   * Row height in pixels. The scroll viewport computes positions from it and the buttons take it
   * through --row, so both must use the same value.
   */
  protected readonly height = inject(AppPlatform).phone ? 48 : 36;
  /**
   * Undefined while no suggestions are rendered.
   */
  private readonly list = viewChild(CdkVirtualScrollViewport);

  protected readonly text = signal('');
  /** The IMEI of the device whose record is shown. Empty while the user searches. */
  protected readonly imeiNo = signal('');
  protected readonly imei = load(() => this.api.devices());
  /** The IMEI numbers to suggest: devices in vehicles first, then all others. */
  private readonly known = computed(() => {
    // The list is read untracked, so changes to it alone do not rebuild the suggestions; a change
    // of the fleet's state or of the loaded devices does.
    const carried = this.fleet.state() === 'ready' ? untracked(this.fleet.list) : [];
    // The Set keeps the first place of a duplicate: vehicles with A and B and devices B and C give
    // A, B, C.
    return [...new Set([...carried.map(({ imeiNo }) => textOf(imeiNo)), ...(this.imei().value ?? [])])];
  });
  /**
   * Searches the whole list each time, so that correcting a wrong digit brings back the earlier matches. Blanks in a
   * pasted number are ignored.
   */
  protected readonly found = computed(() => {
    const part = latinDigits(this.text()).replace(/\s/g, '');
    // Without this check an empty part would match every number, since each text includes the
    // empty one.
    return part ? this.known().filter(imei => imei.includes(part)) : [];
  });
  /**
   * Limits the height of the viewport: 3 matches take 3 rows, 20 matches take 8 and scroll.
   */
  protected readonly shown = computed(() => Math.min(ROWS, this.found().length));
  /**
   * Without a chosen IMEI it yields an empty list at once and sends no request.
   */
  protected readonly data = load(this.imeiNo, imei => (imei ? this.api.record(imei) : of([])));

  /**
   * Clearing the IMEI hides the record and brings the suggestions back. The list returns to its
   * top, since it may have been scrolled for an earlier text. A blank text also fetches the device
   * list again.
   */
  protected search(text: string) {
    this.text.set(text);
    this.imeiNo.set('');
    this.list()?.scrollToOffset(0);
    if (!text.trim()) this.imei.again();
  }

  /**
   * Sets the text directly instead of through search(), which would clear the chosen IMEI.
   */
  protected submit(imei: string) {
    this.text.set(imei);
    this.imeiNo.set(imei);
  }
}
