import type { Signal } from '@angular/core';
import type { Load } from '../../services/load';
import { digitsOf, figureOf, latinDigits } from '../../domain/text';
import { readTypedTime } from '../../domain/typed-date';

export interface Choice {
  value: string | number;
  /** A text key, or a name if the field's choices are `named`. */
  label: string;
}
export type Choices = readonly (Choice | string)[];

/**
 * What a field accepts. Typed values are stored as text, also those of a `number`, which may have decimals, and of a
 * `count`, which has none. `digits` is a code of digits only, such as an IMEI; a `code` may also have letters, such as a
 * plate, and its digits are stored in Latin script. `mails` are addresses with a comma between them. A `vehicle` is stored
 * by its `vin`.
 */
export type FieldKind =
  | 'text'
  | 'password'
  | 'number'
  | 'count'
  | 'digits'
  | 'phone'
  | 'code'
  | 'mail'
  | 'mails'
  | 'date'
  | 'time'
  | 'choice'
  | 'choices'
  | 'switch'
  | 'vehicle';

/** A field of the record `T`. All texts are text keys. */
export interface FieldOf<T> {
  /** The record's key. */
  key: keyof T & string;
  label: string;
  /** `text` if nothing else is given. */
  kind?: FieldKind;
  /** Whether the field must be filled in. A text is the error message if it is not. */
  required?: boolean | string;
  /** Returns the error message if the typed value is wrong. Only called if the user has changed the value. */
  check?: (typed: string) => string | undefined;
  /** The list for a `choice`, or what `load` returns. While the list still loads, the field waits for it. */
  choices?: (() => Choices | Load<Choices>) & { again?: () => void };
  /** Users have named the choices, such as zones or drivers: "Day" may be a shift, and is not translated then. */
  named?: boolean;
  /** Another field on which this field's choices depend. When that one changes, this one is emptied. */
  follows?: keyof T & string;
  /**
   * Whether the value is a list that makes sense only as a whole, such as the corners of an area. If two people change it,
   * the last save wins.
   */
  whole?: boolean;
  /** Whether this field gives others their meaning. If somebody else has changed it, the user sees that before a save. */
  leads?: boolean;
  /** Adds a tick box above the others that ticks all of them. */
  all?: boolean;
  /** The text in the field while it is empty. */
  hint?: string;
  unit?: string;
  /** An explanation below the field. */
  note?: string;
  /** Whether the value is shown, but can't be changed. */
  locked?: boolean;
  /** What the browser may fill in, such as "username" (the attribute `autocomplete`). */
  fill?: string;
  /** A heading above this field. */
  title?: string;
  /** Whether the field takes half a line, and the next one the other half. */
  half?: boolean;
}

/** A field of a form, as its control reads and changes it. */
export interface Entry<V = unknown> {
  readonly name: string;
  readonly field: Signal<FieldOf<never>>;
  readonly value: Signal<V>;
  /** The value before the user has changed it. */
  readonly before: Signal<V>;
  /** The error message, while the value is missing or wrong. */
  readonly fault: Signal<string | undefined>;
  set(value: V): void;
}

interface Typed {
  type: string;
  keys?: string;
  /**
   * The direction of the typed text, whatever the page's direction is: in Arabic, the parts of a number or an address
   * would change places.
   */
  dir?: 'ltr' | 'auto';
  /** Reads the value from the typed text, for example only its digits. The field then shows what was read. */
  read?: (text: string) => string;
  /** The same, but the typed text stays until the field is left: "1," may become 1.5 or 1,250. */
  readLate?: (text: string) => string;
  /** How the field shows the value, with the digits of the language. */
  write?: (value: string, digits: (text: string) => string) => string;
  /** The text key of what an empty field shows, if its definition names nothing else. */
  hint?: string;
}
const TEXT: Typed = { type: 'text', dir: 'auto' };
const TYPED: { readonly [K in FieldKind]?: Typed } = {
  password: { type: 'password' },
  number: { type: 'text', keys: 'decimal', readLate: figureOf, write: (figure, digits) => digits(figure) },
  count: { type: 'text', keys: 'numeric', readLate: digitsOf, write: (figure, digits) => digits(figure) },
  digits: { type: 'text', keys: 'numeric', read: digitsOf },
  phone: { type: 'tel', dir: 'ltr', read: text => latinDigits(text).replaceAll('،', ',') },
  code: { ...TEXT, read: latinDigits },
  // phones put a blank behind an address that they suggest; an input of the type "email" would move the cursor for it
  mail: { type: 'text', keys: 'email', dir: 'ltr', readLate: text => latinDigits(text.trim()) },
  mails: { ...TEXT, readLate: text => latinDigits(text.trim()).replace(/[\s,،]+/g, ',') },
  date: { type: 'date' },
  time: {
    type: 'text',
    readLate: readTypedTime,
    write: (time, digits) => digits(time.replace(/^(\d\d:\d\d):00$/, '$1')),
    hint: 'HH:MM',
  },
};
/** A phone's own field for a time has a wheel to turn. A desktop's would speak the browser's language, not the app's. */
const TIME_ON_PHONES: Typed = { type: 'time' };

/** The attributes of the input for a field of this kind. */
export const inputAttributes = (kind: FieldKind = 'text', phone = false) =>
  phone && kind === 'time' ? TIME_ON_PHONES : (TYPED[kind] ?? TEXT);
