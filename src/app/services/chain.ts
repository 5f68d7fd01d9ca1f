import { signal } from '@angular/core';
import { from, type ObservableInput } from 'rxjs';
import type { Presence, Result } from '../domain/reply';
import { isSame } from '../domain/same';
import { answerOf } from './answer-of';

/** What became of a step. A refusal may bring its reason, in words for the user. */
export type StepResult = Result | { refused: string };

/** Whether the record of a step is there, or why that can't be used. */
export type Found = Presence | { refused: string };

/** One call of a save. */
export interface Step<Name extends string = string> {
  name: Name;
  /** Whether the step is needed this time. Without it, always. */
  needed?: boolean;
  call: () => ObservableInput<StepResult>;
  /**
   * Looks for the record that the step creates. The chain asks before each call, since an earlier one may have worked
   * although its answer was lost, and again after a call without an answer. If the record is there, the step is done;
   * with a reason, the step is refused.
   */
  look?: () => ObservableInput<Found>;
  /**
   * What the step sends. Give it if a record that is there may also be somebody else's, as with an id that the user
   * chooses. It then counts as created by this step only if the same request was sent before, when the record was not
   * there yet, and got no answer.
   */
  request?: object;
}

/** How a chain ended: with all steps done, or at one of them, with the reason if the server gave one. */
type Ending<Name extends string> = { done: true } | { done: false; at: Name; tell?: string };

/**
 * Makes the calls of a save one after another, each once the one before is done. A chain that was stopped keeps what the
 * server has confirmed: the next try for the same key goes on from there. Once it has ended well, the key begins anew.
 * It belongs to one opened form.
 */
export class Chain<Name extends string = string> {
  private readonly doneFor = new Map<string, readonly Name[]>();
  /** The last request of each step that got no answer, if its record was not there before. */
  private readonly unanswered = new Map<Name, object>();
  private readonly state = signal({ running: false, done: [] as readonly Name[] });

  readonly running = () => this.state().running;
  /** The steps that are done for its key, those of earlier tries among them. */
  readonly done = () => this.state().done;

  /**
   * `key` says what the calls are about: an IMEI, or a company and an IMEI. As long as it is the same, steps that are
   * done are not sent again, whatever the user has changed meanwhile: lock the fields that they have sent.
   */
  async run(key: string | readonly string[], steps: readonly Step<Name>[]): Promise<Ending<Name>> {
    const about = JSON.stringify(key);
    let done = this.doneFor.get(about) ?? [];
    this.state.set({ running: true, done });
    for (const step of steps) {
      if (step.needed === false || done.includes(step.name)) continue;
      const result = await this.take(step);
      if (result !== 'done') {
        this.state.set({ running: false, done });
        return { done: false, at: step.name, tell: typeof result === 'object' ? result.refused : undefined };
      }
      done = [...done, step.name];
      this.doneFor.set(about, done);
      this.state.set({ running: true, done });
    }
    this.doneFor.delete(about);
    // the record is there now: the same request once more is a new one, which the server has to refuse
    for (const { name, request } of steps) {
      if (isSame(this.unanswered.get(name), request)) this.unanswered.delete(name);
    }
    this.state.set({ running: false, done });
    return { done: true };
  }

  /** Forgets which steps are done: somebody may have deleted meanwhile what they have made. */
  forget() {
    this.doneFor.clear();
  }

  private async take(step: Step<Name>): Promise<StepResult> {
    try {
      return await this.send(step);
    } catch (error) {
      console.error(error);
      return 'away';
    }
  }

  /** Sends the step, unless an earlier try has already done it. */
  private async send({ name, call, look, request }: Step<Name>): Promise<StepResult> {
    const search = async (): Promise<Found> => (look ? answerOf(from(look()), 'away') : 'missing');
    const found = await search();
    const mayBeOurs = !request || isSame(this.unanswered.get(name), request);
    if (mayBeOurs && found !== 'missing') return found === 'there' ? 'done' : found;
    const result = await answerOf(from(call()), 'away');
    if (result !== 'away') return result;
    if (request) {
      if (found === 'missing') this.unanswered.set(name, request);
      return 'away';
    }
    const made = await search();
    if (made === 'missing') return 'away';
    return made === 'there' ? 'done' : made;
  }
}
