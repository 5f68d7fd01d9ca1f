import type { FastifyInstance } from 'fastify';
import { fields } from '../gate';
import { vinsOf } from '../fleet';
import type { Service } from '../service';
import { distribution, hoursDistribution, summary, top5, wallClock } from '../world';
import type { DistributionMode, Top5Mode } from '../world';
import { piecewise } from '../piecewise';
import { datesBetween } from '../time';

const LONGEST_DAYS = 62;

/** Figures over whole days: the dashboard's charts and the summary of a vehicle's day. */
export function chartCalls(web: FastifyInstance, { fleet, now }: Service): void {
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

  web.post('/report/executiveSummary', async request => {
    const asked = fields(request);
    const dates = datesBetween(...period(asked)).slice(0, LONGEST_DAYS);
    const assets = fleet.choose(request.session.company, asked['vin']);
    return piecewise(assets, asset => dates.map(date => summary(asset, date, now())));
  });
}
