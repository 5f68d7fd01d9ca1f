import type { EChartsCoreOption } from 'echarts/core';
import type { Texts } from '../../services/texts';
import { tooltip, type Words } from './tooltip';

/** What a chart needs of the language: words, digits, and the side on which reading starts. */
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

/** Lines over one row of labels; the wheel, two fingers or the handles below zoom along it. */
export function lineChart(
  chart: {
    labels: readonly string[];
    lines: readonly Line[];
    title: string;
    min?: number;
    max?: number;
    /** What the pointer tells of a line at a label, line by line. */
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

/** Columns side by side in each category. Give the chart a least width and let its card scroll. */
export function groupedChart(
  chart: {
    categories: readonly string[];
    groups: readonly (Line & { color: string })[];
    title: string;
    max?: number;
  },
  tongue: Tongue,
): EChartsCoreOption {
  const [start] = sides(tongue);
  // The library draws columns and legend from the left in every language.
  const read = <T>(list: readonly T[]) => (start === 'left' ? list : [...list].reverse());
  const groups = read(chart.groups);
  return {
    color: groups.map(group => group.color),
    grid: { left: 12, right: 12, [start]: 56, top: 36, bottom: 28 },
    legend: { ...legend(tongue), top: 0, [start]: 0 },
    tooltip: tooltip(tongue.dir(), points => [
      [[points[0]?.name ?? '']],
      ...read(points).map(({ seriesName, value, color }): Words => [{ color }, seriesName, [tongue.n(value)]]),
    ]),
    xAxis: categories(tongue, chart.categories),
    yAxis: { ...values(tongue, chart.title), min: 0, max: chart.max, minInterval: 1 },
    series: groups.map(({ name, values: data }) => ({
      type: 'bar',
      name: tongue.t(name),
      data,
      barCategoryGap: '20%',
      itemStyle: { borderRadius: [3, 3, 0, 0] },
    })),
  };
}
