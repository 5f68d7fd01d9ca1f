import { stateTimes, timesOf } from './state-times';

test('a row has its states with their shares, each rounded by itself', () => {
  const row = {
    stopDuration: '1:0:0:0',
    runningDuration: '0:12:0:59',
    idleDuration: '0:6:0:0',
    towedDuration: '0:6:0:0',
  };
  const told = (people: boolean) => timesOf(row, people).map(({ name, duration, share }) => [name, duration, share]);
  expect(told(false)).toEqual([
    ['Stop', '1d', 50],
    ['Running', '12h 59s', 25],
    ['Idle', '6h', 13],
    ['Towed', '6h', 13],
  ]);
  expect(told(true)).toEqual([
    ['Out_Of_Zone', '--', 0],
    ['Working', '--', 0],
    ['Idle', '6h', 100],
  ]);
});

test('a value that is no duration has no share', () => {
  const times = stateTimes([
    ['Stop', '0:01:00:00'],
    ['Running', '07:38'],
    ['Idle', undefined],
  ]);
  expect(times.map(({ duration, share }) => [duration, share])).toEqual([
    ['01h', 100],
    ['07:38', 0],
    ['--', 0],
  ]);
});
