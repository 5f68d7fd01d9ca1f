/*
 * Hands a browser the built app, the settings it starts with and the map tiles, all from one
 * Fastify server. The settings and the security policy are built anew for each request from its
 * host, so the page calls back the address it was opened with. The two passwords are made once
 * when the module loads, so all answers of one run carry the same ones. Compression has to be
 * registered before the routes, because the plugin only wraps routes added after it.
 */
import { randomBytes, randomInt } from 'node:crypto';
import { constants } from 'node:zlib';
import fastifyCompress, { type FastifyCompressOptions } from '@fastify/compress';
import fastifyStatic from '@fastify/static';
import type { FastifyInstance } from 'fastify';
import type { Settings } from '../../src/environments/settings';
import { FINEST_ZOOM, tile } from '../world';

/** The password for commands that configure a device. A new one is made at each start. */
export const COMMAND_PASSWORD = randomBytes(9).toString('base64url');
/** The first password of new companies. */
const COMPANY_PASSWORD = String(randomInt(10_000, 100_000));

export const EDITIONS = ['Halvo', 'Tavrel'] as const;
export type Edition = (typeof EDITIONS)[number];

const LOGO = 'assets/loginLogo/Halvo.svg';
/**
 * Matches eight capitals or digits, or eight lowercase hex digits, between a hyphen and the last
 * extension: "main-5F3KQ2ZB.js" matches, "login-map.svg" does not. A match is cached for a year,
 * so such a name must change whenever its content does.
 */
const HASHED = /-([A-Z0-9]{8}|[0-9a-f]{8})\.\w+$/;

/** Compresses answers, with a quality from 0 (the quickest) to 11. */
export const squeeze = (quality: number): FastifyCompressOptions => ({
  threshold: 1024,
  encodings: ['br', 'gzip', 'identity'],
  brotliOptions: { params: { [constants.BROTLI_PARAM_QUALITY]: quality } },
  zlibOptions: { level: Math.max(1, Math.min(quality, 9)) },
});

/** The settings file for the app. All its addresses lead to this server. */
function settings(host: string, edition: Edition): Settings {
  const web = `http://${host}`;
  const socket = `ws://${host}`;
  const bases = { web: `${web}/fleettracking`, Admin: `${web}/Admin`, websocket: socket, adminSocket: socket };
  const row = (code: Edition) => [
    code,
    { ...bases, mode: 'RIR', code, loginImgUrl: LOGO, ticketUrl: `${web}/helpdesk` },
  ];
  // The editions become an object keyed by code, { Halvo: {…}, Tavrel: {…} }, whose entries differ
  // only in that code.
  return {
    edition,
    editions: Object.fromEntries(EDITIONS.map(row)),
    defaultBackground: 'assets/login-map.svg',
    storeLinks: { [host]: 'https://apps.example.com/halvo' },
    tiles: {
      road: `${web}/tiles/road/{z}/{x}/{y}`,
      satellite: `${web}/tiles/satellite/{z}/{x}/{y}`,
      finest: FINEST_ZOOM,
    },
    shareSite: web,
    geocoder: `${web}/places`,
    commandPassword: COMMAND_PASSWORD,
    initialCompanyPassword: COMPANY_PASSWORD,
    refusedPassword: 'Invalid password',
  };
}

/** The page may only run the app's own scripts, and only connect to this server. */
const policy = (host: string) =>
  [
    "default-src 'self'",
    "style-src 'self' 'unsafe-inline'",
    "img-src 'self' data: blob:",
    "font-src 'self' data:",
    "media-src 'self' blob:",
    `connect-src 'self' ws://${host}`,
    "worker-src 'self' blob:",
    "object-src 'none'",
    "base-uri 'self'",
    "frame-ancestors 'none'",
  ].join('; ');

/** Serves the built client, its settings and the map tiles. */
export async function serveClient(app: FastifyInstance, folder: string, edition: Edition = 'Halvo'): Promise<void> {
  await app.register(fastifyCompress, squeeze(5));
  app.addHook('onRequest', async ({ host }, reply) => {
    reply.headers({ 'content-security-policy': policy(host), 'x-content-type-options': 'nosniff' });
  });

  app.get('/settings.json', async ({ host }, reply) => {
    // The settings hold the command password, which changes at each start, so a stored copy would
    // go out of date.
    reply.header('cache-control', 'no-store');
    return settings(host, edition);
  });

  app.get<{ Params: Record<'kind' | 'z' | 'x' | 'y', string> }>('/tiles/:kind/:z/:x/:y', async ({ params }, reply) => {
    const [z, x, y] = [params.z, params.x, params.y].map(Number);
    // Number turns a text like "abc" into NaN, which fails the integer test, as 1.5 does. The cast
    // of the kind below relies on this check.
    const known = (params.kind === 'road' || params.kind === 'satellite') && [z, x, y].every(Number.isInteger);
    if (!known) return reply.code(404).send();
    const { type, body } = tile(params.kind as 'road' | 'satellite', z, x, y);
    return reply.type(type).header('cache-control', 'public, max-age=86400').send(body);
  });

  await app.register(fastifyStatic, {
    root: folder,
    cacheControl: false,
    // Names without a hash, such as index.html, may be kept but must be checked with the server
    // before each use, so a new build is noticed.
    setHeaders: (reply, path) =>
      reply.header('cache-control', HASHED.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache'),
  });
}
