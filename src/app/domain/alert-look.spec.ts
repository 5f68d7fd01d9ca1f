/*
 * Checks alert styles: engine alerts also depend on additionalInfo, and a type without its own
 * style, like POWERON, looks idle.
 */
import { alertStyle } from './alert-look';

test.each([
  ['ENGINESTATUS', 'ENGINESTATUS ON', 'engineon'],
  ['ENGINESTATUS', '', 'engineoff'],
  ['PowerCut', '', 'powercut'],
  ['LowBattery', '', 'stop'],
  ['TEMPRATURESENSOR4', '', 'temprature'],
  ['POWERON', '', 'idle'],
])('%s %s looks like %s', (alertTypes, additionalInfo, style) =>
  expect(alertStyle({ alertTypes, additionalInfo })).toBe(style),
);
