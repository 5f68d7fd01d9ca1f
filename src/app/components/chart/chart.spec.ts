/*
 * Renders the chart twice with a different category each time and expects the new name in the
 * host's text, so an option set after the first drawing must reach ECharts too.
 */
import { TestBed } from '@angular/core/testing';
import { Chart } from './chart';

it('a chart follows its options', async () => {
  const fixture = TestBed.createComponent(Chart);
  const chart: HTMLElement = fixture.nativeElement;
  // ECharts takes its size from these two properties, which are 0 where nothing is laid out.
  for (const size of ['clientWidth', 'clientHeight'] as const)
    vi.spyOn(Element.prototype, size, 'get').mockReturnValue(400);
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null); // texts are measured without it, too
  const show = (zone: string) => {
    fixture.componentRef.setInput('option', {
      xAxis: { type: 'category', data: [zone] },
      yAxis: { type: 'value' },
      series: [{ type: 'line', data: [1] }],
    });
    return fixture.whenStable();
  };
  // This input is required, so it needs a value before the first rendering reads it.
  fixture.componentRef.setInput('label', 'Zones');
  await show('North Park');
  expect(chart.textContent).toContain('North Park');
  await show('Olaya Towers');
  expect(chart.textContent).toContain('Olaya Towers');
  vi.restoreAllMocks();
});
