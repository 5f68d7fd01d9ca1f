import type { Signal } from '@angular/core';
import type { Load } from '../../services/load';
import { digitsOf, figureOf, latinDigits } from '../../domain/text';

export interface Choice {
  value: string | number;
  /** Shown through the text table, so a key or a name. */
  label: string;
}
export type Choices = readonly (Choice | string)[];

/**
 * What a field takes. A number may have a fraction; digits are a code of them alone, such as an IMEI; a code may have
 * letters too, such as a plate, and its digits in Latin; a vehicle is its `vin`.
 */
export type Kind =
  | 'text'
  | 'password'
  | 'number'
  | 'digits'
  | 'phone'
  | 'code'
  | 'mail'
  | 'date'
  | 'time'
  | 'choice'
  | 'choices'
  | 'switch'
  | 'vehicle';

/** A field of the record `T`. All words are text keys. */
export interface FieldOf<T> {
  /** The record's key that fills it. */
  key: keyof T & string;
  label: string;
  /** Text, if not told otherwise. */
  kind?: Kind;
  /** It must be filled. With words of its own, they say what to enter. */
  required?: boolean | string;
  /** What to enter, while what the user typed is wrong. What was there before is left alone. */
  check?: (typed: string) => string | false | undefined;
  /** For a choice: a list, or what `load` gives. The form waits for a list that comes late. */
  choices?: (() => Choices | Load<Choices>) & { again?: () => void };
  /** The field that decides what can be chosen here: when that one changes, this one is emptied. */
  follows?: keyof T & string;
  /** Its boxes begin with one that ticks them all. */
  all?: boolean;
  /** Stands in it while it is empty. */
  hint?: string;
  unit?: string;
  /** What to know before one changes it; stands below it. */
  note?: string;
  /** It is shown, but can't be changed. */
  locked?: boolean;
  /** What a browser may fill it with by itself, such as "username". */
  fill?: string;
  /** Stands above it and those that follow. */
  title?: string;
  /** Shares its line with the next one. */
  half?: boolean;
}

/** One field of a form, as its control shows and changes it. */
export interface Entry<V = unknown> {
  readonly name: string;
  readonly field: Signal<FieldOf<never>>;
  readonly value: Signal<V>;
  /** What it held before it was changed. */
  readonly before: Signal<V>;
  /** What to enter, while it is missing or wrong. */
  readonly fault: Signal<string | undefined>;
  set(value: V): void;
}

interface Typed {
  type: string;
  keys?: string;
  /** Whatever the page's direction is: the parts of a number or an address would change places. */
  dir?: 'ltr' | 'auto';
  /** What of the typed text counts. */
  read?: (text: string) => string;
}
const TEXT: Typed = { type: 'text', dir: 'auto' };
const TYPED: { readonly [K in Kind]?: Typed } = {
  password: { type: 'password' },
  number: { type: 'text', keys: 'decimal', read: figureOf },
  digits: { type: 'text', keys: 'numeric', read: digitsOf },
  phone: { type: 'tel', dir: 'ltr', read: text => latinDigits(text).replaceAll('،', ',') },
  code: { ...TEXT, read: latinDigits },
  mail: { type: 'email', dir: 'ltr' },
  date: { type: 'date' },
  time: { type: 'time' },
};

/** How a field of this kind is typed into. */
export const typed = (kind: Kind = 'text') => TYPED[kind] ?? TEXT;
