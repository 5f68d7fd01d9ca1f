import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
} from '@angular/core';
import { CustomChart, LineChart } from 'echarts/charts';
import {
  AxisPointerComponent,
  DataZoomComponent,
  GridComponent,
  LegendComponent,
  TooltipComponent,
} from 'echarts/components';
import { type ECharts, type EChartsCoreOption, init, use } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';

use([
  CustomChart,
  LineChart,
  AxisPointerComponent,
  DataZoomComponent,
  GridComponent,
  LegendComponent,
  TooltipComponent,
  SVGRenderer,
]);

/** A chart that the user can zoom and point at, drawn by ECharts. Load it with `@defer`: the library is large. */
@Component({
  selector: 'app-chart',
  template: '',
  styles: `
    :host {
      display: block;
      min-inline-size: 0;
      direction: ltr; /* the options already decide at which side the chart begins */
    }
  `,
  host: { role: 'img', '[attr.aria-label]': 'label()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Chart {
  /** The options of ECharts. The chart is drawn again when this is another object. */
  readonly option = input.required<EChartsCoreOption>();
  /** The text for screen readers. */
  readonly label = input.required<string>();

  constructor() {
    const host: HTMLElement = inject(ElementRef).nativeElement;
    const gone = inject(DestroyRef);
    let chart: ECharts | undefined;
    const draw = () => {
      const option = this.option(); // also before there is a chart: the effect below only runs again for what it has read
      chart?.setOption({ animation: false, ...option }, { replaceMerge: ['series', 'xAxis', 'yAxis'] });
    };
    afterNextRender(() => {
      chart = init(host, null, { renderer: 'svg' });
      draw();
      const size = new ResizeObserver(() => chart!.resize());
      size.observe(host);
      gone.onDestroy(() => {
        size.disconnect();
        chart!.dispose();
      });
    });
    effect(draw);
  }
}
