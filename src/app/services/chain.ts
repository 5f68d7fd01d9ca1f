import { signal } from '@angular/core';
import { from, type ObservableInput } from 'rxjs';
import { answerOf } from './answer-of';

export interface Step<Name extends string = string> {
  name: Name;
  /** Makes the call. Emits true if it is done; else false, or a text for the user that says why it was refused. */
  call: () => ObservableInput<boolean | string>;
  /** The text for refusals without one of their own, and for lost answers. */
  refusal?: string;
}

/** How a chain ended. */
interface Ending<Name extends string = string> {
  /** The step at which it stopped, and the text for the user. */
  at?: Name;
  tell?: string;
}

/**
 * Makes calls one after another, each once the one before is done. A chain that was stopped keeps what the server has
 * confirmed: the next try for the same key goes on from there. Once it has ended well, the key begins anew. It belongs
 * to one opened form: until the next is opened, somebody may have deleted what this one has made.
 */
export class Chain<Name extends string = string> {
  private readonly doneFor = new Map<string, readonly Name[]>();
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
    this.state.set({ running: true, progress: 0, done });
    for (const [i, { name, call, refusal }] of steps.entries()) {
      const answer = done.includes(name) || (await attempt(call));
      if (answer !== true) {
        this.state.update(state => ({ ...state, running: false }));
        return { at: name, tell: answer || refusal };
      }
      if (!done.includes(name)) this.doneFor.set(about, (done = [...done, name]));
      this.state.set({ running: true, progress: (i + 1) / steps.length, done });
    }
    this.doneFor.delete(about);
    this.state.update(state => ({ ...state, running: false }));
    return {};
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
