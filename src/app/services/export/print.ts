/** Said where the browser allows no window to print from. */
export const BLOCKED = 'The browser has blocked the print window. Allow windows of this site, then try again.';

/** Tables with more columns are printed in landscape. */
const UPRIGHT = 8;

/** Prints a table from a window of its own. Returns false if the browser does not allow that window. */
export function printTable(title: string, headers: readonly string[], rows: readonly (readonly unknown[])[]): boolean {
  const page = open('', '', 'width=800,height=500');
  if (!page) return false;
  const { lang, dir } = document.documentElement;
  // built from nodes, not from a string: what a cell says is never markup
  const sheet = document.implementation.createHTMLDocument(title);
  sheet.documentElement.lang = lang;
  const add = (parent: Element, name: string, text?: unknown) => {
    const node = parent.appendChild(sheet.createElement(name));
    if (text !== undefined) node.textContent = String(text);
    return node;
  };
  add(sheet.head, 'meta').setAttribute('charset', 'utf-8');
  add(sheet.head, 'style', STYLE + (headers.length > UPRIGHT ? '@page { size: landscape; }' : ''));
  const table = add(sheet.body, 'table');
  // not on the document: browsers shrink a page that is too wide only if it reads from the left, and else cut it off
  table.setAttribute('dir', dir);
  const head = add(add(table, 'thead'), 'tr');
  // `bdi`: in a table that reads from the right, the full stop of "Plate No." would stand before it
  for (const text of headers) add(add(head, 'th'), 'bdi', text);
  const body = add(table, 'tbody');
  for (const cells of rows) {
    const row = add(body, 'tr');
    for (const cell of cells) {
      const place = add(row, 'td');
      if (DATE.test(String(cell))) place.className = 'date';
      add(place, 'bdi', cell);
    }
  }
  page.document.write('<!doctype html>' + sheet.documentElement.outerHTML);
  page.document.close();
  page.print();
  return true;
}

/** Dates are kept on one line: browsers would break them after a hyphen. */
const DATE = /^\d{4}-\d\d-\d\d/;

const STYLE = `
  body { font: 11px/15px system-ui, sans-serif; }
  table { inline-size: 100%; border-collapse: collapse; }
  th, td { padding: 4px 6px; border: 1px solid #b9c4ce; text-align: start; white-space: pre-line; }
  .date { white-space: nowrap; }
  thead { display: table-header-group; }
  tr { break-inside: avoid; }
`;
