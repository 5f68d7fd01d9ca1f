import type { FastifyRequest } from 'fastify';
import { fields } from '../http/request';

/** Reads the values of a request by their names, without blanks around them. */
export const trimmedFields = (request: FastifyRequest) => {
  const sent = fields(request);
  return (name: string) => sent[name]?.trim() ?? '';
};

export const additionReply = (done: boolean) => ({ message: done ? 'Added Successfully' : 'Not added' });
export const updateReply = (done: boolean) => ({ message: done ? 'Updated Successfully' : 'Not updated' });
/** A bare word if it worked. */
export const deletionReply = (done: boolean) => (done ? 'deleted' : { message: 'Not deleted' });
