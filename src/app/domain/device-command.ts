import type { DeviceCommandRequest } from '../interfaces/commands';
import type { LiveVehicleRecord } from '../interfaces/live';
import { isFailure, replyText } from './reply';

export function deviceCommand(
  { imeiNo = '', make = '', model = '' }: Pick<LiveVehicleRecord, 'imeiNo' | 'make' | 'model'>,
  command: string,
  pass?: string,
): DeviceCommandRequest {
  const commandType = make === 'deepseaNew' ? ({ commandType: 'slaveId' } as const) : {};
  return { imeiNo, manufacturer: make, model, command, pass, ...commandType };
}

/** These models answer with any text: it always means that they have obeyed. */
const OBEYS = ['TK003', 'FM2200', 'FMB120', 'FMM130', 'FMB920', 'FMC130'];

type Verdict = 'done' | 'refused' | 'empty' | 'invalid';

/**
 * What a device's answer to the command for its engine means. `success` has the texts for success, `refusal` the one
 * for a wrong password.
 */
export function judge(reply: unknown, model: string, success: readonly string[] | undefined, refusal: string): Verdict {
  const words = typeof reply === 'string' ? reply.trim() : '';
  if (refusal && words.includes(refusal)) return 'refused';
  if (['', '{}', 'null', 'noresponse'].includes(words)) return 'empty';
  if (OBEYS.includes(model) || !success?.length) return 'done';
  return success.some(text => words.includes(text)) ? 'done' : 'invalid';
}

/**
 * Whether the server passes a command on to a device that will obey later. The server may confirm this with an empty
 * answer. `refusal` is the text for a wrong password.
 */
export function isPassedOn(reply: unknown, refusal: string): boolean {
  const words = replyText(reply);
  return !isFailure(reply) && words !== 'noresponse' && !(refusal && words.includes(refusal));
}

/** Whether a switch in a vehicle's record is on. `watchmode` may have other digits, which don't mean "on". */
export const isOn = (value: unknown) => value === 1 || value === '1';
