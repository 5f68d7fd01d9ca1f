import { isSame } from '../domain/same';

/**
 * Creates what has an id that somebody else may have, too: a company, or a dealer. "It exists already" is always a
 * refusal. Where no answer came, the next try takes what is listed for its own only if it is as it was sent, and
 * nothing like it was listed before. That holds after a refusal, too: who has corrected an entry may go back to the first.
 */
export class Creation<Request extends object> {
  private unanswered?: Request;

  /**
   * `isListed` answers null where nobody can tell. `create` answers as this does: true, or the words of a refusal, or
   * false where no answer came.
   */
  async run(
    request: Request,
    isListed: () => Promise<boolean | null>,
    create: () => Promise<boolean | string>,
  ): Promise<boolean | string> {
    const listed = await isListed();
    if (listed !== false && isSame(this.unanswered, request)) return !!listed;
    const answer = await create();
    if (answer === false && listed === false) this.unanswered = request;
    return answer;
  }
}
