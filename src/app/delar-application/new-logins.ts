import type { Texts } from '../services/texts';

/** The login that administrates a new company. The other one has the company's id as its name. */
export const adminOf = (company: string) => `${company}-ca`;

/** Names the logins that a new company gets; undefined while it has no id yet. */
export function loginsNote({ list, t }: Texts, company: string): string | undefined {
  if (!company) return undefined;
  const names = [company, adminOf(company)].map(name => `\u2068${name}\u2069`);
  return `${t('It gets two logins:')} ${list(names)}. ${t('Only the second one has "Manage".')}`;
}
