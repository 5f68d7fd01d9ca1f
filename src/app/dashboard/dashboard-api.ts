import { inject, Injectable } from '@angular/core';
import { from, map, mergeMap, type Observable, toArray } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { address } from '../domain/address';
import { isFailure } from '../domain/reply';
import type { AlertCountsReply, ChartQuery, DistributionReply, SummaryReply, Top5Reply } from '../interfaces/charts';
import { AjaxService } from '../services/ajax.service';
import { Session } from '../services/session';
import { type ChartPeriod, firstAndLastDay } from './periods';

/** What all charts over a period ask for. */
interface Asked {
  period: ChartPeriod;
  /** Vehicle ids. An empty list means all vehicles. */
  vins: readonly string[];
}

const idsOf = (vins: Asked['vins']) => vins.join(',') || 'All';

/** More vehicle ids might not fit into one address. */
const MOST_IDS = 300;
/** Only so many of these calls run at the same time, to leave connections for the other charts. */
const PARTS_AT_ONCE = 2;

@Injectable({ providedIn: 'root' })
export class DashboardApi {
  private readonly ajax = inject(AjaxService);
  private readonly session = inject(Session);

  top5 = (mode: string, asked: Asked) =>
    this.ajax.ajaxPostMethod<Top5Reply>(serverUrl.web + '/report/gettop5data', this.query(mode, asked));

  summary = (mode: string, asked: Asked) =>
    this.ajax.ajaxPostMethod<SummaryReply>(serverUrl.web + '/report/ChartSummaryData', this.query(mode, asked));

  distribution(asked: Asked) {
    return this.ajax.ajaxPostMethod<DistributionReply>(serverUrl.web + '/report/totalHrsDistribution', {
      vin: 'All',
      ...this.company(),
      currentDate: 'No',
      userId: this.session.user(),
      ...firstAndLastDay(asked.period, new Date()),
      multivins: idsOf(asked.vins),
    });
  }

  /** The number of alerts. For many vehicles there are several calls; emits null if one of them failed. */
  alertCounts({ period, vins }: Asked): Observable<AlertCountsReply[] | null> {
    const { fromDate, toDate } = firstAndLastDay(period, new Date());
    const ask = (vins: readonly string[]) =>
      this.ajax.ajaxGet<AlertCountsReply>(
        address`${serverUrl.web}/alert/alertcounts?userId=${this.session.user()}&fromDate=${fromDate}&toDate=${toDate}&companyId=${this.session.company()}&vins=${idsOf(vins)}`,
      );
    const parts = vins.length ? vins.flatMap((_, i) => (i % MOST_IDS ? [] : [vins.slice(i, i + MOST_IDS)])) : [vins];
    return from(parts).pipe(
      mergeMap(ask, PARTS_AT_ONCE),
      toArray(),
      map(replies => (replies.some(isFailure) ? null : replies.map(each => each || {}))),
    );
  }

  private query = (mode: string, asked: Asked): ChartQuery => ({
    userId: this.session.user(),
    ...firstAndLastDay(asked.period, new Date()),
    mode,
    vins: idsOf(asked.vins),
  });

  private company() {
    const company = this.session.company();
    return { companyId: company, branchId: company };
  }
}
