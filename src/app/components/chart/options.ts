import type { CustomSeriesRenderItem } from 'echarts';
import type { EChartsCoreOption } from 'echarts/core';
import type { Texts } from '../../services/texts';
import { tooltip, type Words } from './tooltip';

/** What a chart needs to know about the user's language. */
type Tongue = Pick<Texts, 't' | 'n' | 'dir'>;

interface Line {
  name: string;
  values: readonly (number | null)[];
}

const INK = '#101a24';
const SOFT = '#43586b';
const HAIRLINE = '#dfe5ea';
const LINES = ['#1f5baa', '#f28918', '#1198aa', '#ec268f', '#7d410f', '#1eb15d'];

const label = { fontFamily: 'IBM Plex Sans Arabic', fontSize: 12, color: SOFT };
const sides = ({ dir }: Tongue) => (dir() === 'rtl' ? (['right', 'left'] as const) : (['left', 'right'] as const));

const legend = (tongue: Tongue) => ({
  icon: 'roundRect',
  itemWidth: 10,
  itemHeight: 10,
  align: sides(tongue)[0],
  textStyle: label,
});
const categories = (tongue: Tongue, names: readonly string[]) => ({
  type: 'category',
  inverse: tongue.dir() === 'rtl',
  data: names.map(tongue.n),
  axisTick: { show: false },
  axisLine: { onZero: false, lineStyle: { color: HAIRLINE } },
  axisLabel: label,
  axisPointer: { show: true, type: 'line', lineStyle: { color: SOFT }, label: { show: false } },
});
const values = (tongue: Tongue, title: string) => ({
  type: 'value',
  position: sides(tongue)[0],
  name: tongue.t(title),
  nameLocation: 'middle',
  nameGap: 36,
  nameRotate: 90,
  nameTextStyle: label,
  splitLine: { lineStyle: { color: HAIRLINE } },
  axisLabel: { ...label, formatter: tongue.n },
});

/** A chart with several lines. The user can zoom with the mouse wheel, with two fingers, or with the handles below. */
export function lineChart(
  chart: {
    labels: readonly string[];
    lines: readonly Line[];
    title: string;
    min?: number;
    max?: number;
    /** The tooltip's text for a line at the label under the pointer. */
    tell: (line: string, value: string, label: string) => Words[];
  },
  tongue: Tongue,
): EChartsCoreOption {
  const [start, end] = sides(tongue);
  return {
    color: LINES,
    grid: { [start]: 52, [end]: 100, top: 10, bottom: 52 },
    legend: { ...legend(tongue), [end]: 0, top: 'middle', orient: 'vertical' },
    tooltip: tooltip(tongue.dir(), points =>
      points.flatMap(({ seriesName, value, name }) =>
        value == null ? [] : chart.tell(seriesName, tongue.n(value), name),
      ),
    ),
    dataZoom: [
      { type: 'inside' },
      {
        type: 'slider',
        height: 16,
        bottom: 4,
        showDetail: false,
        brushSelect: false,
        borderColor: HAIRLINE,
        fillerColor: `${INK}14`,
        handleStyle: { borderColor: SOFT },
        moveHandleSize: 0,
        showDataShadow: false,
      },
    ],
    xAxis: { ...categories(tongue, chart.labels), boundaryGap: false },
    yAxis: { ...values(tongue, chart.title), min: chart.min, max: chart.max },
    series: chart.lines.map(({ name, values: data }) => ({
      type: 'line',
      name,
      data,
      showSymbol: false,
      lineStyle: { width: 2 },
    })),
  };
}

/** The room above and below the columns of a grouped chart. The scale beside it needs the same. */
export const GROUPED_ROOM = { above: 10, names: 38 };

/** A column: pale, with the full colour at its upper edge. */
const column = (index: number, count: number, fill: string): CustomSeriesRenderItem => {
  return (_, api) => {
    const value = api.value(1) as number;
    const [centre, y] = api.coord([api.value(0), value]);
    const height = api.coord([0, 0])[1] - y;
    const { offsetCenter, width } = api.barLayout({ count, barCategoryGap: '20%', barGap: '10%', barMaxWidth: 30 })![
      index
    ];
    const part = (height: number, opacity: number) =>
      ({
        type: 'rect',
        shape: { x: centre + offsetCenter - width / 2, y, width, height },
        style: { fill, opacity },
      }) as const;
    return value ? { type: 'group', children: [part(height, 0.24), part(Math.min(4, height), 1)] } : null;
  };
};

/**
 * A chart with several columns for each category, from 0 to `max`. The legend and the scale (`app-steps`) are not part
 * of it, so that they stay in view when the chart scrolls.
 */
export function groupedChart(
  chart: {
    categories: readonly string[];
    groups: readonly (Line & { color: string })[];
    max: number;
    /** The values at which a line is drawn. */
    steps: readonly number[];
  },
  tongue: Tongue,
): EChartsCoreOption {
  // ECharts draws the columns from left to right in every language
  const read = <T>(list: readonly T[]) => (tongue.dir() === 'rtl' ? [...list].reverse() : list);
  const groups = read(chart.groups);
  const names = categories(tongue, chart.categories);
  return {
    grid: { left: 0, right: 0, top: GROUPED_ROOM.above, bottom: GROUPED_ROOM.names, outerBoundsMode: 'none' },
    tooltip: tooltip(tongue.dir(), points => [
      [[points[0]?.name ?? '']],
      ...read(points).map(({ seriesName, value, color }): Words => [{ color }, seriesName, [tongue.n(value)]]),
    ]),
    xAxis: { ...names, axisLabel: { ...label, interval: 0, width: 92, overflow: 'break', lineHeight: 15 } },
    yAxis: {
      type: 'value',
      min: 0,
      max: chart.max,
      interval: chart.steps[1],
      axisLabel: { show: false },
      splitLine: { lineStyle: { color: HAIRLINE }, showMaxLine: chart.steps.at(-1) === chart.max },
    },
    series: groups.map(({ name, values: data, color }, index) => ({
      type: 'custom',
      name: tongue.t(name),
      data,
      itemStyle: { color },
      renderItem: column(index, groups.length, color),
    })),
  };
}
