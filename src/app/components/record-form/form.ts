import { computed, EnvironmentInjector, ErrorHandler, inject, linkedSignal, signal } from '@angular/core';
import { storageVariable } from '../../../environments/environment';
import { CommonService } from '../../services/common.service';
import { mayBeSentAgain } from '../../services/send-again';
import { LostAnswers } from '../../services/server/lost-answers';
import { Texts } from '../../services/texts';
import { mayBeLost } from '../../services/unsaved';
import type { Entry, FieldKind, FieldOf } from '../field/entry';
import { isEmpty, isEqual, merged } from './merge';
import type { Stored, Unread } from './stored-row';

export type Key<T> = keyof T & string;
/** What to enter, by field. */
export type Faults<T> = { readonly [K in Key<T>]?: string };

/** A message to the user, as text keys. With a header it is a dialog to confirm, otherwise a toast. */
export interface FormMessage {
  tell?: string;
  header?: string;
}

/** What became of a save, or a deletion. */
export interface Outcome<T = object> extends FormMessage {
  /** The form closes. Otherwise it stays open, with all that was entered. */
  done?: boolean;
  /** The field that the message is about, which shows it as well. If the field is empty, it says what to enter. */
  at?: Key<T>;
}

/** With `says`, the field `at` shows this text, whatever it holds. */
type Refusal<T> = Outcome<T> & { says?: string };

interface Rules<T> {
  /**
   * The listed record that the form changes (`storedRow`); without one, the form adds a record. Before each save it is
   * read anew, since somebody else may have changed it: `record` follows it, with what the user has changed on top.
   */
  stored?: Stored<T>;
  /** What the form begins with. If it loads late, it does not overwrite what the user has entered meanwhile. */
  record: () => T;
  /** In their order on the screen. They may follow from what is entered. */
  fields: (entered: T) => readonly FieldOf<T>[];
  /** Checks that concern several fields, such as an end after its start. */
  check?: (entered: T) => Faults<T>;
  /** A message for when something is missing or wrong, in addition to the marks at the fields. */
  missing?: string | ((first: Key<T>) => FormMessage);
  /** Asks the user something before the form is saved; false cancels the save. */
  settle?: (entered: T) => Promise<boolean>;
  /**
   * Whether saving creates a record, if `stored` does not say so. If the answer is lost, the user is asked before it is
   * sent again.
   */
  adds?: () => boolean;
  /** Whether the form shows by itself how far a save is, in place of the spinner. */
  quiet?: () => boolean;
  /** `entered` is the record with what the user changed, `changed` names that, in the order of the first change. */
  save: (entered: T, changed: readonly Key<T>[]) => Promise<Outcome<T>>;
}

const MISSING: { readonly [K in FieldKind]?: string } = {
  number: 'Enter a number.',
  count: 'Enter a number.',
  digits: 'Enter a number.',
  phone: 'Enter a number.',
  code: 'Enter a number.',
  mail: 'Enter an address.',
  password: 'Enter a password.',
  date: 'Enter a date.',
  time: 'Enter a time.',
  choice: 'Make a choice.',
  choices: 'Make a choice.',
  vehicle: 'Select a vehicle',
};

/** Whether a typed text was read. Other kinds of fields refuse nothing. */
const READS: { readonly [K in FieldKind]?: (entered: string) => boolean } = {
  number: figure => !isNaN(Number(figure)),
  time: time => /^([01]?\d|2[0-3])(:[0-5]\d){1,2}$/.test(time),
};

const UNREAD: { readonly [K in Unread]: string } = {
  away: 'The data did not load',
  gone: 'Somebody has deleted or changed this meanwhile. Open it again.',
};
export const CHANGED = 'Somebody has changed this meanwhile. Check it, then save again.';

/** A record, and what the user has changed in it but not yet saved. */
export class Form<T extends object> {
  private readonly record = linkedSignal(() => this.rules.record());
  private readonly edits = signal<Partial<T>>({});
  /** The fields that were there at the last try to save. Only these show what is missing or wrong. */
  private readonly tried = signal<readonly string[]>([]);
  /** What the last save was refused for, until its field is changed. */
  private readonly refused = signal<Refusal<T>>({});
  private readonly entries = new Map<Key<T>, Entry>();
  private sending?: Promise<unknown>;
  private told?: Promise<HTMLIonToastElement | void>;
  private leaving?: Promise<boolean>;
  private lost = false;
  /** What was sent with the last save, if no answer came, until the stored record was read: it may be this one. */
  private sent?: T;
  /** What held before the call that is on its way. */
  private began = { lost: 0, token: '' };

  readonly entered = computed<T>(() => ({ ...this.record(), ...this.edits() }));
  readonly changed = computed(() => Object.keys(this.edits()) as Key<T>[]);
  /** Whether there are changes that are not saved. */
  readonly unsaved = computed(() => this.changed().some(key => !isEqual(this.entered()[key], this.record()[key])));
  readonly fields = computed(() => this.rules.fields(this.entered()));
  /** Whether the form changes a stored record. */
  readonly isStored = () => !!this.rules.stored?.();
  private readonly faults = computed<Faults<T>>(() => this.check(this.tried()));

  constructor(
    private readonly rules: Rules<T>,
    private readonly common: CommonService,
    private readonly texts: Texts,
    private readonly errors: ErrorHandler,
    private readonly lostAnswers: LostAnswers,
  ) {}

  at<K extends Key<T>>(name: K): Entry<T[K]> {
    if (!this.entries.has(name)) this.entries.set(name, this.entry(name));
    return this.entries.get(name) as Entry<T[K]>;
  }

  /** Begins anew: what was entered belonged to another record. */
  reset() {
    this.edits.set({});
    this.tried.set([]);
    this.refused.set({});
  }

  /** Takes back what was entered into some fields. */
  forget(...names: readonly Key<T>[]) {
    const isLeft = ([name]: [string, unknown]) => !names.includes(name as Key<T>);
    this.edits.update(edits => Object.fromEntries(Object.entries(edits).filter(isLeft)) as Partial<T>);
  }

  /**
   * Saves the form, and resolves to whether that is done. Refuses it if a field, `at`, is only `half` filled, or with
   * something that can't be read: `half` may say what is wrong.
   */
  async submit(at?: Key<T>, half?: string): Promise<boolean> {
    this.refused.set({ at, says: half });
    const refusal = this.refusal();
    if (refusal) {
      await this.tell(refusal);
      return false;
    }
    const { stored, adds = () => !!stored && !stored() } = this.rules;
    if (this.lost && adds() && !(await mayBeSentAgain(this.common, this.texts))) return false;
    if (this.rules.settle && !(await this.rules.settle(this.entered()))) return false;
    return this.send(() => this.save(), this.rules.quiet?.());
  }

  /** Saves what the user has changed. A listed record is read anew first. */
  private async save(): Promise<Refusal<T>> {
    const { stored, save } = this.rules;
    if (stored?.()) {
      const put = await stored.read(this.sent);
      this.began = this.start(); // reading saves nothing
      if (typeof put === 'string') return { tell: UNREAD[put] };
      const theirs = this.follow(put);
      if (theirs) return { tell: CHANGED, at: theirs, says: CHANGED };
      const refusal = this.refusal();
      if (refusal) return refusal;
    }
    const entered = this.entered();
    try {
      return await save(entered, this.changed());
    } finally {
      if (this.isLost()) this.sent = entered;
    }
  }

  /**
   * Has the stored record put in place, and lays the user's changes over it. Returns a field that the user should see
   * before the save, because somebody else has changed it.
   */
  private follow(put: () => void): Key<T> | undefined {
    const fields = this.fields();
    const seen = this.entered();
    const before = this.record();
    const edits = this.edits();
    const known = this.sent ? [before, this.sent] : [before];
    put();
    const now = this.record();
    /** What is saved in a field. */
    const over = (key: Key<T>): unknown => {
      if (!(key in edits)) return now[key];
      const field = fields.find(field => field.key === key);
      const follows = field?.follows;
      const lead = follows && over(follows);
      // a stop belongs to its route: for the route that is saved, the stops of other routes are none
      const fitting = (record: T) => (!follows || isEqual(record[follows], lead) ? record[key] : '');
      return merged(fitting(seen), known.map(fitting), fitting(now), field);
    };
    this.edits.set(Object.fromEntries(this.changed().map(key => [key, over(key)])) as Partial<T>);
    const left = new Set(this.fields().map(({ key }) => key));
    const gone = fields.map(({ key }) => key).filter(key => !left.has(key));
    this.forget(...gone);

    const isMine = (key: Key<T>) => key in edits && !known.every(record => isEqual(record[key], edits[key]));
    const leading = new Set(fields.filter(({ key }) => isMine(key)).map(({ follows }) => follows));
    const isTheirs = (key: Key<T>) => [...known, seen].every(record => !isEqual(now[key], record[key]));
    const tookEntry = gone.some(isMine); // whatever has taken an entry away, the user has to know
    const theirs = fields.find(({ key, leads }) => (leads || tookEntry || leading.has(key)) && isTheirs(key));
    this.sent = undefined;
    return theirs?.key;
  }

  /** Does something else with the record, such as deleting it, as `submit` saves it. */
  async send(work: () => Promise<Outcome<T>>, quiet = false): Promise<boolean> {
    if (this.sending) return false;
    this.began = this.start();
    const failed: Outcome<T> = { tell: 'That did not work. Try again.' };
    const answer = work().then(
      // the session was renewed during the call: the refusal says nothing about the record, and a second try may work
      outcome => (outcome.done || this.began.token === storageVariable.authentication ? outcome : failed),
      (error: unknown) => {
        this.errors.handleError(error);
        return failed;
      },
    );
    const sending = this.take(answer, quiet ? answer : this.common.waitFor(answer));
    this.sending = sending;
    // as soon as the answer is there, not when the spinner has faded: until then a second try would do nothing
    void answer.then(({ done }) => {
      this.lost = !done && this.isLost();
      if (!done) this.sending = undefined;
    });
    const outcome = await sending;
    if (outcome) await this.tell(outcome);
    if (outcome?.done && !outcome.tell) void this.told?.then(toast => toast?.dismiss());
    return !!outcome?.done;
  }

  /** The outcome of a save; undefined if it was refused and the user has already tried again. */
  private async take(answer: Promise<Outcome<T>>, faded: Promise<unknown>): Promise<Outcome<T> | undefined> {
    await faded;
    const outcome = await answer;
    if (outcome.done) {
      this.sending = undefined;
      this.record.set(this.entered());
      this.edits.set({});
      this.sent = undefined;
    } else if (this.sending) return undefined;
    this.refused.set(outcome);
    return outcome;
  }

  private start() {
    return { lost: this.lostAnswers.count, token: storageVariable.authentication };
  }

  /** Whether the call that is on its way, or the last one, got no answer. */
  private isLost = () => this.lostAnswers.count > this.began.lost;

  /** Whether an answer is on its way. */
  busy = () => !!this.sending;

  /** Whether the last call got no answer: the server may have done it all the same. */
  unanswered = () => this.lost;

  /** Whether the form may be closed: waits for a running save, then asks the user about unsaved changes. */
  mayLeave(): Promise<boolean> {
    return (this.leaving ??= this.agreed().finally(() => setTimeout(() => (this.leaving = undefined))));
  }

  private async agreed() {
    if (this.sending) await this.common.waitFor(this.sending);
    return !this.unsaved() || mayBeLost(this.common, this.texts);
  }

  private async tell({ tell, header }: FormMessage) {
    const { t } = this.texts;
    if (header) await this.common.ask({ header: t(header), message: t(tell), buttons: ['OK'] });
    else if (tell) this.told = this.toast(tell, this.told);
  }

  /** Shows a toast in place of the form's last one, which is outdated. Resolves to the one that is then on the screen. */
  private async toast(tell: string, last: Form<T>['told']) {
    const toast = await this.common.presentToast(tell);
    if (!toast) return last;
    void (await last)?.dismiss();
    return toast;
  }

  private entry(name: Key<T>): Entry {
    return {
      name,
      field: computed(() => this.fields().find(({ key }) => key === name) ?? { key: name, label: '' }),
      value: computed(() => this.entered()[name]),
      before: computed(() => this.record()[name]),
      fault: computed(() => this.faults()[name]),
      set: value => {
        const others = isEqual(value, this.entered()[name]) ? {} : this.emptied(name);
        // these fields are emptied by this change, not by the user: they show no "Fill this in." yet
        this.tried.update(tried => tried.filter(key => !(key in others)));
        this.edits.update(edits => ({ ...edits, ...others, [name]: value }));
        if (this.refused().at === name) this.refused.set({});
      },
    };
  }

  /** Empties the fields that depend on a changed field (`follows`), and those that depend on them. */
  private emptied(name: Key<T>): Partial<T> {
    const theirs = this.fields().filter(({ follows }) => follows === name);
    return Object.assign({}, ...theirs.map(({ key }) => ({ [key]: '', ...this.emptied(key) })));
  }

  /** The message for what is missing or wrong, which is marked at its fields. Undefined if nothing is. */
  private refusal(): FormMessage | undefined {
    this.tried.set(this.fields().map(({ key }) => key));
    const wrong = this.fields().find(({ key }) => this.faults()[key]);
    if (!wrong) return undefined;
    const { missing } = this.rules;
    return typeof missing === 'function' ? missing(wrong.key) : { tell: missing };
  }

  private check(tried: readonly string[]): Faults<T> {
    if (!tried.length) return {};
    const entered = this.entered();
    const wrong = ({ key, kind = 'text', required, check }: FieldOf<T>) => {
      const empty = isEmpty(entered[key]);
      const { at, tell, says } = this.refused();
      if (at === key && says) return says;
      if ((empty && required) || at === key) {
        if (!empty && tell) return tell;
        return typeof required === 'string' ? required : MISSING[kind] || 'Fill this in.';
      }
      if (empty || isEqual(entered[key], this.record()[key])) return undefined; // an old value may break today's rules
      const fault = check?.(String(entered[key]));
      if (fault) return fault;
      const isWrong = kind in READS && !READS[kind]!(String(entered[key]));
      return isWrong ? MISSING[kind] : undefined;
    };
    const faults = [
      ...Object.entries(this.rules.check?.(entered) ?? {}),
      ...this.fields().map(field => [field.key, wrong(field)] as const),
    ];
    return Object.fromEntries(faults.filter(([key, fault]) => fault && tried.includes(key))) as Faults<T>;
  }
}

/** A form over a record. Make it with the screen that it belongs to. */
export const recordForm = <T extends object>(rules: Rules<T>) => {
  // not the screen's own `Texts`: a form that stays in English replaces them, but its questions are translated
  const texts = inject(EnvironmentInjector).get(Texts);
  return new Form(rules, inject(CommonService), texts, inject(ErrorHandler), inject(LostAnswers));
};
