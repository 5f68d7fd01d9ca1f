import type { Account } from './accounts';

interface Picture {
  type: string;
  body: Buffer;
}

const FIRST: Readonly<Record<string, string>> = { centralregion: 'assets/companyLogo/centralregion.svg' };

/** The pictures that companies have uploaded, and the one that each uses as its logo. */
export class Logos {
  private readonly pictures = new Map<string, Picture>();
  private readonly chosen = new Map<string, string>();

  /** Whether the user may change the logo. In the demo, one user may. */
  mayChange = ({ company, user }: Account) => company === 'centralregion' && user === 'fleet.manager';

  /** The address of a company's logo, relative to the app's own, or "hideLogo". */
  of(company: string): string {
    const name = this.chosen.get(company);
    return name ? `fleettracking/site/logo/${company}/${encodeURIComponent(name)}` : (FIRST[company] ?? 'hideLogo');
  }

  keep = (company: string, name: string, picture: Picture) => void this.pictures.set(`${company}/${name}`, picture);
  picture = (company: string, name: string) => this.pictures.get(`${company}/${name}`);
  choose(company: string, name: string): boolean {
    const known = this.pictures.has(`${company}/${name}`);
    if (known) this.chosen.set(company, name);
    return known;
  }
}
