export interface Ranking {
  kind: 'ranking';
  title: string;
  mode: string;
  color: string;
  unit: string;
  /** Whether the values are whole numbers. */
  whole?: boolean;
}

export interface Summary {
  kind: 'summary';
  title: string;
  mode: string;
  /** The colour of all columns. Without it each column has its own. */
  color?: string;
  /** The titles of the axes. */
  x: string;
  y: string;
}

type Chart = Ranking | Summary | { kind: 'status' | 'alerts' | 'shares' | 'zones'; title: string };

/** The charts in their order on the screen. A user sees those whose title is in the login's menu. */
export const CHARTS: readonly Chart[] = [
  { kind: 'status', title: 'Current Vehicle Status' },
  { kind: 'alerts', title: 'Alert Count Summery' },
  { kind: 'shares', title: 'Distribution Summary' },
  {
    kind: 'summary',
    title: 'Odometer Summary',
    mode: 'odometerSummary',
    color: '#27aae2',
    x: 'Odometer (km)',
    y: 'Vehicles',
  },
  {
    kind: 'summary',
    title: 'Speedometer Summary',
    mode: 'speedometerSummary',
    color: '#009933',
    x: 'Speedometer (km/h)',
    y: 'Vehicles',
  },
  {
    kind: 'ranking',
    title: 'Top 5 Overspeed Vehicles',
    mode: 'overSpeed',
    color: '#f58220',
    unit: 'kmph',
    whole: true,
  },
  { kind: 'ranking', title: 'Top 5 Odometer Vehicles', mode: 'odometer', color: '#27aae2', unit: 'km', whole: true },
  { kind: 'ranking', title: 'Top 5 Engine Hours', mode: 'engineHrs', color: '#1198aa', unit: 'hours' },
  { kind: 'summary', title: 'Unused Vehicles Summary', mode: 'unUsedAssetSummary', x: 'Hours', y: 'Vehicle Count' },
  { kind: 'ranking', title: 'Top 5 Unused Assets', mode: 'unUsedAsset', color: '#8e4eeb', unit: 'days' },
  { kind: 'ranking', title: 'Top 5 Power Fail', mode: 'powerFail', color: '#412525', unit: 'Times', whole: true },
  { kind: 'ranking', title: 'Top 5 Door Open', mode: 'doorCount', color: '#FF851B', unit: 'Times', whole: true },
  { kind: 'zones', title: 'Total Workzone Status' },
];

const COLUMNS = 24;
const CARD = 6;

/**
 * How many of the 24 grid columns the alerts and each plain card take. The status card stands at the start and the
 * shares at the end, each as wide as a plain card. If there are only few cards, they share the whole width.
 */
export function spans(charts: readonly Chart[]) {
  const has = (kind: Chart['kind']) => charts.some(chart => chart.kind === kind);
  const room = COLUMNS - (has('status') ? CARD : 0) - (has('shares') ? CARD : 0);
  const plain = charts.filter(({ kind }) => kind === 'summary' || kind === 'ranking' || kind === 'zones').length;
  return plain * CARD > room ? { alerts: 2 * CARD, plain: CARD } : { alerts: room, plain: room / (plain || 1) };
}
