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

/** Models whose words mean nothing: whatever they answer, they have obeyed. */
const OBEYS = ['TK003', 'FM2200', 'FMB120', 'FMM130', 'FMB920', 'FMC130'];

type Verdict = 'done' | 'refused' | 'empty' | 'invalid';

/**
 * What a device's answer to the immobiliser's command means. `success` holds the texts that mark success, `refusal`
 * the one that marks a wrong password.
 */
export function judge(reply: unknown, model: string, success: readonly string[] | undefined, refusal: string): Verdict {
  const words = typeof reply === 'string' ? reply.trim() : '';
  if (refusal && words.includes(refusal)) return 'refused';
  if (['', '{}', 'null', 'noresponse'].includes(words)) return 'empty';
  return OBEYS.includes(model) || !success?.length || success.some(text => words.includes(text)) ? 'done' : 'invalid';
}

/**
 * Whether a command that a device obeys later is on its way: the server may pass it on without a word. `refusal` marks a
 * wrong password.
 */
export function isPassedOn(reply: unknown, refusal: string): boolean {
  const words = replyText(reply);
  return !isFailure(reply) && words !== 'noresponse' && !(refusal && words.includes(refusal));
}

/** A switch of the record that stands on; `watchmode` also holds other digits, which are none. */
export const isOn = (value: unknown) => value === 1 || value === '1';
