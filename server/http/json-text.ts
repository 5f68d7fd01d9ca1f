import type { FastifyReply } from 'fastify';

/** Answers with JSON inside a JSON text, as some routes of the hosted service do. */
export const sendJsonText = (reply: FastifyReply, answer: object) =>
  reply.type('application/json').send(JSON.stringify(JSON.stringify(answer)));
