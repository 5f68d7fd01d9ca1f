/*
 * Answers three requests for chart data with what the functions of the world module compute for
 * the session's company. Each route turns its fields into a period and a choice of vehicles and
 * passes the current time along; nothing is kept between requests.
 */
import type { FastifyInstance } from 'fastify';
import { fields } from '../http/request';
import { vinsOf } from '../records/fleet';
import type { Service } from '../service';
import { distribution, hoursDistribution, top5, wallClock } from '../world';
import type { DistributionMode, Top5Mode } from '../world';

/** The values for the dashboard's charts. */
export function chartCalls(web: FastifyInstance, { fleet, now }: Service): void {
  // Both ends are cut to the date. Without toDate the period is a single day: fromDate '2026-10-01
  // 08:00' gives 2026-10-01 twice. An empty date means today, and so does a missing fromDate.
  const period = ({ fromDate = '', toDate = fromDate }: Record<string, string | undefined>) =>
    [(fromDate || wallClock(now())).slice(0, 10), (toDate || wallClock(now())).slice(0, 10)] as const;

  web.post('/report/gettop5data', async request => {
    const asked = fields(request);
    const company = fleet.company(request.session.company);
    return top5(company, asked['mode'] as Top5Mode, ...period(asked), vinsOf(asked['vins']), now());
  });

  web.post('/report/ChartSummaryData', async request => {
    const asked = fields(request);
    const company = fleet.company(request.session.company);
    return distribution(company, asked['mode'] as DistributionMode, ...period(asked), vinsOf(asked['vins']), now());
  });

  web.post('/report/totalHrsDistribution', async request => {
    const asked = fields(request);
    const company = fleet.company(request.session.company);
    return hoursDistribution(company, ...period(asked), vinsOf(asked['multivins']), now());
  });
}
