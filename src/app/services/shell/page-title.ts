import { DOCUMENT, inject, Injectable } from '@angular/core';

/** The title of the browser's tab: the page in front, and the site. */
@Injectable({ providedIn: 'root' })
export class PageTitle {
  private readonly document = inject(DOCUMENT);
  private site = this.document.title;
  /** The names of the pages in view, the one in front last. */
  private names: readonly { name: string }[] = [];

  ofSite(title: string) {
    this.site = title;
    this.write();
  }

  /** Shows a page's name until the returned function is called. */
  show(name: string) {
    const page = { name };
    this.names = [...this.names, page];
    this.write();
    return () => {
      this.names = this.names.filter(other => other !== page);
      this.write();
    };
  }

  private write() {
    const name = this.names.at(-1)?.name;
    this.document.title = name ? `${name} – ${this.site}` : this.site;
  }
}
