/** Where each kind of session begins. */
export const LOGINS = {
  fleet: '/tabs-login/members/login',
  dealer: '/tabs-login/dealarlogin/login',
  parent: '/tabs-login/parent/login',
} as const;

/** Whose session it is. A screen serves one kind. */
export type SessionKind = keyof typeof LOGINS;
