/*
 * Checks that `narrowing` turns empty lists into "All", joins several values with commas and adds
 * POWERON to POWERCUT.
 */
import { narrowing } from './filter';

test.each([
  [
    { vinData: ['V1'], alertData: [] },
    { vin: 'V1', alertType: 'All' },
  ],
  [
    { vinData: [], alertData: ['IDLE', 'POWERCUT'] },
    { vin: 'All', alertType: 'IDLE,POWERCUT,POWERON' },
  ],
  [
    { vinData: ['V1', 'V2'], alertData: ['IDLE'] },
    { vin: 'V1,V2', alertType: 'IDLE' },
  ],
])('%j asks for %j', (filter, query) => expect(narrowing(filter)).toEqual(query));
