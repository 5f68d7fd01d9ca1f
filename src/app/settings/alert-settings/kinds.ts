interface AlertKind {
  /** The server's name for this type. */
  type: string;
  /** Text keys. */
  label: string;
  about: string;
  icon: string;
  /** The limits that can be set. With `ranged`, the alert is raised when they are reached. */
  asks?: readonly ('speed' | 'interval')[];
  ranged?: true;
}

const sensor = (number: 1 | 2 | 3 | 4): AlertKind => ({
  type: `TEMPERATURESENSOR${number}`,
  label: `TEMPRATURESENSOR${number}`, // the same text key as in the lists of alerts
  about: 'It is warmer or colder than allowed',
  icon: 'thermometer-simple',
});

/** The types of alert that can be switched for a whole company. */
export const ALERT_KINDS: readonly AlertKind[] = [
  {
    type: 'OVERSPEED',
    label: 'Overspeed',
    about: 'Driving faster than the limit',
    icon: 'gauge',
    asks: ['speed', 'interval'],
    ranged: true,
  },
  {
    type: 'IDLE',
    label: 'Long idling',
    about: 'Standing with the engine on',
    icon: 'clock',
    asks: ['interval'],
    ranged: true,
  },
  {
    type: 'STOP',
    label: 'Long stop',
    about: 'Standing with the engine off',
    icon: 'stop',
    asks: ['interval'],
    ranged: true,
  },
  {
    type: 'NOOPTIME',
    label: 'No operation',
    about: 'Not in operation for a while',
    icon: 'timer',
    asks: ['interval'],
  },
  { type: 'MOVEMENT', label: 'Movement', about: 'Beginning to move', icon: 'navigation-arrow', ranged: true },
  { type: 'TOWED', label: 'Towing', about: 'Moving with the engine off', icon: 'truck-trailer' },
  { type: 'ENGINESTATUS', label: 'Engine status', about: 'Engine switched on or off', icon: 'power' },
  { type: 'ACSTATUS', label: 'Air conditioner', about: 'Cooling switched on or off', icon: 'snowflake' },
  { type: 'DOOROPEN', label: 'Door open', about: 'A door was opened', icon: 'door' },
  { type: 'POWERCUT', label: 'Power cut', about: 'The device lost its power supply', icon: 'lightning-slash' },
  { type: 'WOKEUP', label: 'Device wake-up', about: 'The device woke from its sleep', icon: 'alarm' },
  { type: 'NOTRANSMISSION', label: 'No Transmission', about: 'The device has fallen silent', icon: 'wifi-slash' },
  { type: 'EVENTALERT', label: 'Event', about: 'The device reported its event', icon: 'flag' },
  { type: 'EVENTALERT1', label: 'Event 1', about: 'The device reported its event 1', icon: 'flag' },
  ...([1, 2, 3, 4] as const).map(sensor),
];
