import { isSame } from '../domain/same';

/**
 * Creates a record whose id may also belong to somebody else: a company or a dealer. If the server says that it exists
 * already, that is always a refusal. If no answer came, the next try looks at the list first. A record in the list
 * counts as created by this form only if the request is still the same, and the id was not in the list before. This
 * also works after a corrected entry was refused, and the user has gone back to the first one.
 */
export class Creation<Request extends object> {
  private unanswered?: Request;

  /**
   * `isListed` resolves to null if the server did not answer. `create` and `run` resolve to true, to the server's
   * reason for a refusal, or to false if no answer came.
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
