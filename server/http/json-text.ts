import type { FastifyReply } from 'fastify';

/** Some answers are JSON inside a JSON text. */
export const sendJsonText = (reply: FastifyReply, answer: object) =>
  reply.type('application/json').send(JSON.stringify(JSON.stringify(answer)));
