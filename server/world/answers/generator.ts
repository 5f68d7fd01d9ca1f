/*
 * Derives a generator's reported values from its engine's activity, its running time and figures
 * seeded by the asset. A slow wave varies the load, while fuel and energy follow the hours run
 * since the first day. Engine speed and alarms appear both in a JSON text, which omits them when
 * absent, and as plain fields, which then hold 0 or an empty text.
 */
import { DAY, FIRST_DAY, inCycle } from '../clock';
import type { AssetState } from '../day/live';
import { minutesAtFirst } from './engine';
import { chance } from '../random';
import type { Asset } from '../types';

/** The readings of a generator: those that hardly change, and those that depend on the load. */
const STEADY = {
  genL1_L2_V: 399.8,
  genL2_L3_V: 400.6,
  genL3_L1_V: 401.1,
  genL1_N_V: 230.9,
  genL2_N_V: 231.4,
  genL3_N_V: 231.7,
  busFrequency: 49.98,
  busL1_N_V: 230.8,
  busL2_N_V: 231.3,
  busL3_N_V: 231.6,
  busL1L2_N_V: 399.7,
  busL2L3_N_V: 400.5,
  busL3L1_N_V: 401,
  genPFL1: 0.9,
  genPFL2: 0.9,
  genPFL3: 0.9,
};
const LOAD = {
  genL1C: 182.4,
  genL2C: 176.9,
  genL3C: 188.2,
  genL1W: 37.9,
  genL2W: 36.8,
  genL3W: 39.2,
  genL1VA: 42.1,
  genL2VA: 40.9,
  genL3VA: 43.6,
  genL1VAr: 18.3,
  genL2VAr: 17.9,
  genL3VAr: 19.1,
  gen_tot_W: 113.9,
  gentotVA: 126.6,
  gentotVAr: 55.3,
};
const ENERGY = { genNegativeKWH: 148204, genKVAH: 163915, genKVArH: 70022 };
/** A tank with less has to be filled, in per cent. */
const LOW_FUEL = 20;

const tenth = (value: number) => Math.round(value * 10) / 10;
const each = (readings: Record<string, number>, change: (value: number) => number) =>
  Object.fromEntries(Object.entries(readings).map(([name, value]) => [name, change(value)]));

/** The readings that a generator's controller has reported last. */
export function generatorFields(
  { life, index, icon, capacity = 100 }: Asset,
  day: number,
  state: AssetState,
  totalMinutes: number,
) {
  const { activity } = state.phase;
  const runs = activity === 'drive';
  const since = (day - FIRST_DAY) * DAY + state.second;
  /** the running time since the first day, in hours */
  const ran = (totalMinutes - minutesAtFirst(life)) / 60;
  // Counting seconds across days keeps the wave unbroken at midnight. One full swing takes about
  // 10,700 seconds, or three hours.
  const wave = Math.sin(since / 1700);
  const size = (capacity / 140) * (0.6 + 0.6 * chance(life.seed, 31));
  const load = size * (1 + 0.12 * wave);
  const engineRunTime = totalMinutes * 60;
  const measuresLoad = runs && icon === 'DEEPSEA GENERATOR';
  const fuelLeval = fuel(ran, chance(life.seed, 33));
  // `load` grows with the capacity too, so the capacity cancels out of 'HIGH LOAD': at a wave of
  // 0, a seeded share above about 0.84 raises it.
  const alarms = {
    'AIR FILTER DUE': !index || chance(life.seed, 40) < 0.08,
    'HIGH LOAD': measuresLoad && LOAD.gentotVA * load > capacity,
    'LOW FUEL LEVEL': fuelLeval < LOW_FUEL,
    'COOLANT HEATER FAULT': chance(life.seed, 43) < 0.08,
  };
  const alarm = Object.entries(alarms)
    .flatMap(([name, isOn]) => (isOn ? name : []))
    .join(',');
  let engineSpeed: number | undefined;
  if (runs) engineSpeed = Math.round(1503 - 6 * wave);
  else if (activity === 'idle') engineSpeed = 720;
  // Energy is scaled by `size`, not `load`: a counter that followed the wave would run backwards
  // at times.
  const readings = {
    ...(engineSpeed === undefined ? {} : { engineSpeed }),
    ...(measuresLoad ? { ...STEADY, ...each(LOAD, value => tenth(value * load)) } : {}),
    ...each(ENERGY, value => Math.max(0, Math.round((value + ran * LOAD.gen_tot_W) * size))),
    engineRunTime,
    ...(alarm ? { alarm } : {}),
  };
  // An idling engine counts as on here, because its speed is 720, but the voltages and the
  // frequency below need `runs`.
  const on = (value: number, off = 0) => (engineSpeed ? value : off);
  return {
    subject: JSON.stringify(readings),
    engineRunTime,
    engineSpeed: engineSpeed ?? 0,
    oilPressure: on(Math.round(412 + 8 * wave)),
    coolandTemperature: on(Math.round(84 + 3 * wave), 31),
    fuelLeval,
    batteryVoltageData: on(13.4, 12.6),
    chargeAlternatorVoltage: on(14.1),
    genL1_N_V: runs ? STEADY.genL1_N_V : 0,
    genL2_N_V: runs ? STEADY.genL2_N_V : 0,
    genL3_N_V: runs ? STEADY.genL3_N_V : 0,
    generatorFrequency: runs ? 50 : 0,
    alarm,
  };
}

/** After so many hours, the tank is filled again. */
const TANK = 30;
function fuel(ran: number, share: number): number {
  // With a share of 0.5 the tank starts at 50 per cent. Six hours later `used` has risen from
  // 0.588 to 0.788, which leaves 33. The level stays between 15 and 100.
  const used = inCycle((1 - share) / 0.85 + ran / TANK, 1);
  return Math.round(100 - 85 * used);
}
