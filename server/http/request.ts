import type { IncomingHttpHeaders } from 'node:http';
import type { FastifyInstance, FastifyRequest } from 'fastify';

export const bearer = (request: FastifyRequest) => /^Bearer (\S+)$/.exec(request.headers.authorization ?? '')?.[1];

/** The cookie with a parent's token. Parents' requests have no token in their header. */
export const PARENT_COOKIE = 'parent';
export const cookieOf = ({ cookie = '' }: IncomingHttpHeaders, name = PARENT_COOKIE) =>
  new RegExp(`(?:^|; )${name}=([\\w-]+)`).exec(cookie)?.[1];

/** All values in the address and the body of a request, as texts. */
export function fields(request: FastifyRequest): Record<string, string | undefined> {
  const { body, query, params } = request;
  const record = typeof body === 'object' && !Array.isArray(body) ? body : {};
  const texts: Record<string, string> = {};
  const asked = { ...(query as object), ...(params as object), ...recordInPath(params), ...record };
  for (const [name, value] of Object.entries(asked))
    if (value != null) texts[name] = typeof value === 'string' ? value : JSON.stringify(value);
  return texts;
}

/** The record at the end of an address: some requests write it there as JSON. */
export function recordInPath(params: unknown): object | undefined {
  const text = (params as Record<string, string> | null)?.['*'];
  if (!text?.startsWith('{')) return undefined;
  try {
    return JSON.parse(text) as object;
  } catch {
    return undefined;
  }
}

/**
 * Reads every body as JSON, whatever its type says. If it is no JSON, it stays a text. Files come one by one with
 * `parts`, or all together in `form`.
 */
export function readAnyBody(app: FastifyInstance): void {
  const json = app.getDefaultJsonParser('error', 'error');
  app.removeAllContentTypeParsers();
  app.addContentTypeParser('*', { parseAs: 'string' }, (request, body, done) => {
    if (/^\s*[[{]/.test(String(body))) json(request, String(body), done);
    else done(null, body);
  });
  app.addContentTypeParser(
    'multipart/form-data',
    { parseAs: 'buffer' },
    async ({ headers }: FastifyRequest, body: Buffer) => {
      const sent = new Response(new Uint8Array(body), {
        headers: { 'content-type': headers['content-type']! },
      });
      const form = await sent.formData();
      return { parts: Object.fromEntries(form), form };
    },
  );
}
