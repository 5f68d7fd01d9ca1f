import type { DeviceCommandRequest } from '../interfaces/commands';
import type { LiveVehicleRecord } from '../interfaces/live';

export function deviceCommand(
  { imeiNo = '', make = '', model = '' }: Pick<LiveVehicleRecord, 'imeiNo' | 'make' | 'model'>,
  command: string,
  pass: string,
): DeviceCommandRequest {
  const commandType = make === 'deepseaNew' ? ({ commandType: 'slaveId' } as const) : {};
  return { imeiNo, manufacturer: make, model, command, pass, ...commandType };
}

/** How a screen reads what a device answers to the immobiliser's command. */
export interface AnswerRule {
  /** Models whose words mean nothing: whatever they answer, they have obeyed. */
  direct: readonly string[];
  /** Whether a success of the other models is told as well. */
  tells: boolean;
}
export const DIALOG_RULE: AnswerRule = {
  direct: ['TK003', 'FM2200', 'FMB120', 'FMM130', 'FMB920', 'FMC130'],
  tells: true,
};
/** Where the vehicle's own values stand beside the switch. */
export const CARD_RULE: AnswerRule = { direct: ['TK003'], tells: false };

export type Verdict = 'done' | 'refused' | 'empty' | 'invalid';

/** `success` holds the texts that mark success, `refusal` the one that marks a wrong password. */
export function judge(
  reply: unknown,
  direct: boolean,
  success: readonly string[] | undefined,
  refusal: string,
): Verdict {
  const words = typeof reply === 'string' ? reply.trim() : '';
  if (refusal && words.includes(refusal)) return 'refused';
  if (['', 'null', 'noresponse'].includes(words)) return 'empty';
  return direct || !success?.length || success.some(text => words.includes(text)) ? 'done' : 'invalid';
}

/** A switch of the record that stands on; `watchmode` also holds other digits, which are none. */
export const isOn = (value: unknown) => value === 1 || value === '1';
