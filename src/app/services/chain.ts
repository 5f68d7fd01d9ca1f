import { signal } from '@angular/core';
import { from, type ObservableInput } from 'rxjs';
import { answerOf } from './answer-of';

export interface Step<Name extends string = string> {
  name: Name;
  /** Makes the call and reads its answer: whether it is done, or the words for this very refusal. */
  call: () => ObservableInput<boolean | string>;
  /** Makes it anew where the last try brought no answer: the server may have done it all the same. */
  again?: Step['call'];
  /** The words for every other refusal, and for a call that brought no answer. */
  refusal?: string;
  /** Whether the chain goes on without it. */
  optional?: boolean;
}

/** How a chain ended. */
interface Ending<Name extends string = string> {
  /** The step that stopped it, and the words for that. */
  at?: Name;
  tell?: string;
  /** The steps it went on without. */
  missed: readonly Name[];
}

/**
 * Makes calls one after another, each once the one before is done. A chain that was stopped keeps what is done: the
 * next try for the same key goes on from there. Once it has ended well, the key begins anew.
 */
export class Chain<Name extends string = string> {
  private readonly doneFor = new Map<string, readonly Name[]>();
  /** The step of which nobody knows whether it is done. */
  private readonly openFor = new Map<string, Name>();
  private readonly state = signal({ running: false, progress: 0, done: [] as readonly Name[] });

  readonly running = () => this.state().running;
  /** How far the last try came, from 0 to 1. */
  readonly progress = () => this.state().progress;
  /** The steps that are done for its key, those of earlier tries among them. */
  readonly done = () => this.state().done;

  /** `key` says what the calls are about: an IMEI, or a company and an IMEI. While one runs, another does nothing. */
  async run(key: string | readonly string[], steps: readonly Step<Name>[]): Promise<Ending<Name> | null> {
    if (this.running()) return null;
    const about = JSON.stringify(key);
    let done = this.doneFor.get(about) ?? [];
    const missed: Name[] = [];
    this.state.set({ running: true, progress: 0, done });
    for (const [i, { name, call, again = call, refusal, optional }] of steps.entries()) {
      const answer = done.includes(name) || (await attempt(this.openFor.get(about) === name ? again : call));
      if (answer === true) {
        if (!done.includes(name)) this.doneFor.set(about, (done = [...done, name]));
      } else if (optional) {
        missed.push(name);
      } else {
        if (answer) this.openFor.delete(about);
        else this.openFor.set(about, name);
        this.state.update(state => ({ ...state, running: false }));
        return { at: name, tell: answer || refusal, missed };
      }
      this.state.set({ running: true, progress: (i + 1) / steps.length, done });
    }
    this.doneFor.delete(about);
    this.openFor.delete(about);
    this.state.update(state => ({ ...state, running: false }));
    return { missed };
  }
}

async function attempt(call: Step['call']): Promise<boolean | string> {
  try {
    return await answerOf(from(call()), false);
  } catch (error) {
    console.error(error);
    return false;
  }
}
