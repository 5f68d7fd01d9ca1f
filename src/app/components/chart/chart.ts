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

/** A chart that is more than a picture: it zooms, or tells what lies under the pointer. Load it with `@defer`. */
@Component({
  selector: 'app-chart',
  template: '',
  styles: `
    :host {
      display: block;
      min-inline-size: 0;
      direction: ltr; /* its options say which side is the start */
    }
  `,
  host: { role: 'img', '[attr.aria-label]': 'label()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class Chart {
  /** Drawn anew in place whenever it is another object. */
  readonly option = input.required<EChartsCoreOption>();
  /** What a screen reader says. */
  readonly label = input.required<string>();

  constructor() {
    const host: HTMLElement = inject(ElementRef).nativeElement;
    const gone = inject(DestroyRef);
    let chart: ECharts | undefined;
    const draw = () =>
      chart?.setOption({ animation: false, ...this.option() }, { replaceMerge: ['series', 'xAxis', 'yAxis'] });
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
