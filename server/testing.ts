import type { LiveVehicleRecord } from '../src/app/interfaces/live';
import type { TrackingServer } from './app';
import { companies, plainPlate, record } from './world';

/** The time of the servers in tests. */
export const NOW = '2026-10-20T10:42:07+03:00';

/** The vehicles of the demo fleet. */
export const FLEET = companies.get('centralregion')!.vehicles;
export const vehicleWith = (plate: string) => FLEET.find(asset => plainPlate(asset) === plate)!;

/** The first moment from now on at which a vehicle of the demo fleet has such a live record. */
export function momentWith(fits: (live: LiveVehicleRecord) => boolean): Date {
  let at = new Date(NOW);
  while (!FLEET.some(asset => fits(record(asset, at)))) at = new Date(+at + 60_000);
  return at;
}

/** Sends requests like the app with this token. A request with a body is a POST, unless another method is given. */
export function clientOf(server: TrackingServer, token = '') {
  const text = async (path: string, body?: unknown, method = body ? 'POST' : 'GET') => {
    const sent = body instanceof FormData ? body : JSON.stringify(body);
    const headers = { authorization: `Bearer ${token}` };
    const at = path.startsWith('/Admin/') ? server.url : `${server.url}/fleettracking`;
    return (await fetch(at + path, { method, headers, body: sent })).text();
  };
  const json = async (...call: Parameters<typeof text>) => JSON.parse(await text(...call));
  return { text, json, token };
}
export type Client = ReturnType<typeof clientOf>;

export async function signIn(server: TrackingServer, name = 'fleet.manager'): Promise<Client> {
  const { user, company, password } = server.logins.find(login => login.user === name)!;
  const login = { username: user, corpid: company, password };
  return clientOf(server, (await clientOf(server).json('/login/company', login))[1].token);
}

export async function signInDealer(
  server: TrackingServer,
  companyId = 'najdtrack',
  { user, password } = server.logins.find(({ company }) => company === companyId)!,
): Promise<Client> {
  const login = { companyId, userId: user, password, version: 'v2' };
  return clientOf(server, (await clientOf(server).json('/global/checkAuthenticateDealer', login)).token);
}
