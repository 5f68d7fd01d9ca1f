import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { of } from 'rxjs';
import { Blank } from '../../components/answer/blank';
import { Pie } from '../../components/chart/pie';
import { Icon } from '../../components/icon/icon';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { whenBack, whenDayTurns, whenShownAgain } from '../../services/while-shown';
import { shownChild } from '../chosen-child';
import { ParentApi } from '../parent-api';
import { ParentPage } from '../parent-page/parent-page';
import { BusTrack } from './bus-track';

/** A child's attendance, the school's messages, and the stops and the way of the bus. */
@Component({
  selector: 'app-student-overview',
  imports: [Blank, BusTrack, DigitsPipe, Icon, ParentPage, Pie, TextPipe],
  templateUrl: './student-overview.page.html',
  styleUrl: './student-overview.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class StudentOverviewPage {
  private readonly api = inject(ParentApi);
  private readonly child = shownChild();
  private readonly router = inject(Router);
  private readonly texts = inject(Texts);

  protected readonly vin = computed(() => this.child()?.dashboardVin ?? '');
  protected readonly atteData = load(
    () => ({ isKnown: !!this.child(), stin: this.child()?.stin }),
    ({ isKnown, stin }) => (isKnown ? this.api.attendance(stin) : of('' as const)),
  );

  /** Translates "Started at" and "End at". The server writes a time after the words. */
  protected labelled = (text: string) => text.replace(/^(Started|End) at/, words => this.texts.t(`bus.${words}`));

  protected readonly alert = load(inject(Session).user, () => this.api.alerts());
  protected readonly trackdata = load(this.vin, vin => (vin ? this.api.stops(vin) : of([])));

  constructor() {
    // the school may have written, and each day has its own bus
    whenShownAgain(() => this.again());
    whenDayTurns(() => this.again());
    whenBack(() => this.again());
  }

  private again() {
    this.atteData.again();
    this.alert.again();
    this.trackdata.again();
  }

  /** The slices of the ring. Null if no day was counted yet. */
  protected readonly slices = computed(() => {
    const { present, absent } = this.atteData().value || {};
    const days = [
      { name: 'Present', value: Number(present) || 0, color: '#1aba7e' },
      { name: 'Absent', value: Number(absent) || 0, color: '#7d7d7d' },
    ];
    return days.some(({ value }) => value > 0) ? days : null;
  });

  protected openCalendar = () => this.router.navigateByUrl('/parent-tab/studentoverview/attendence-report');
}
