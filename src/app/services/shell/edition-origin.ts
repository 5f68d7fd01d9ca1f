import { DOCUMENT, inject, Injectable } from '@angular/core';
import { chooseSite } from '../../../environments/edition';
import { app, serverUrl } from '../../../environments/environment';
import { type OriginRow, settings } from '../../../environments/settings';
import type { ProductMode } from '../../interfaces/login';
import { AppPlatform } from '../platform/platform';
import { PAGE } from '../session';
import { stored } from '../stored';
import { PageTitle } from './page-title';

interface ShareLink {
  /** What the server calls the link. */
  id: string;
}

const OF_A_LINK = ['seprateLogin', 'color', 'fromDate', 'toDate'] as const;
/** How an address goes on behind its site where it is a share link. */
export const SHARE_LINK = '#/tracking/';
const BASES = ['web', 'Admin', 'websocket', 'adminSocket'] as const;
const LOOK = ['appName', 'loginImgUrl', 'bgImage', 'loginLogo'] as const;

/** What the page's own address decides: the customer's edition, or that it is a share link. */
@Injectable({ providedIn: 'root' })
export class EditionOrigin {
  private readonly page = inject(PAGE);
  private readonly document = inject(DOCUMENT);
  private readonly platform = inject(AppPlatform);
  private readonly title = inject(PageTitle);
  private linked = false;

  /** For the start, without a login, and after each login. Returns the share link that opened the page, if any. */
  apply(login: { entryPoint?: ProductMode } | '' = ''): ShareLink | null {
    const { origin, hash } = this.page;
    if (hash.startsWith(SHARE_LINK)) {
      this.linked = true;
      stored('seprateLogin').set('true');
      return { id: hash.split('/tracking/')[1] };
    }
    if (!this.linked) for (const key of OF_A_LINK) stored(key).set('');

    const row = chooseSite(settings, origin, navigator.userAgent, this.linked);
    if (row) this.take(row, login);
    else if (this.platform.desktop) this.present({ title: 'Asset Tracking', icon: 'assets/icon/rvk.png' });
    return null;
  }

  /** The site that links to shared tracks lead to. A phone's app has no address that others could open. */
  shareSite(): string | undefined {
    const { shareSite = this.platform.native ? undefined : new URL('.', this.page.href).href } = settings;
    return shareSite?.replace(/\/$/, '');
  }

  private take(row: OriginRow, login: { entryPoint?: ProductMode } | '') {
    for (const base of BASES) serverUrl[base] = row[base] ?? serverUrl[base];
    for (const column of LOOK) Object.assign(app, row[column] !== undefined && { [column]: row[column] });
    if (row.entryPoint) app.entryPoint = login === '' ? row.entryPoint : (login.entryPoint ?? '');
    this.present(row);
  }

  private present({ title, icon }: Pick<OriginRow, 'title' | 'icon'>) {
    if (title) this.title.ofSite(title);
    if (icon !== undefined) this.document.getElementById('appFavicon')?.setAttribute('href', icon || 'data:,');
  }
}
