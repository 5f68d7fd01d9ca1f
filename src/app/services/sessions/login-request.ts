import { app } from '../../../environments/environment';
import type { LoginRequest } from '../../interfaces/login';
import type { Credentials } from './password';

/** Signs a fleet's user in, for the first time or anew. */
export const loginRequest = ({ company, user, password }: Credentials, platform: string): LoginRequest => ({
  username: user,
  password,
  corpid: company,
  loginMode: 'mobile',
  entryPoint: app.entryPoint,
  appsetting: 'rir_mobile',
  platform,
});
