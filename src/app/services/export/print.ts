/** Said where the browser allows no window to print from. */
export const BLOCKED = 'The browser has blocked the print window. Allow windows of this site, then try again.';

/** Prints a table from a window of its own. Answers whether the browser allows one. */
export function printTable(title: string, headers: readonly string[], rows: readonly (readonly unknown[])[]): boolean {
  const page = open('', '', 'width=800,height=500');
  if (!page) return false;
  const { lang, dir } = document.documentElement;
  // put together as nodes: what a cell says is never markup
  const sheet = document.implementation.createHTMLDocument(title);
  Object.assign(sheet.documentElement, { lang, dir });
  const add = (parent: Element, name: string, text?: unknown) => {
    const node = parent.appendChild(sheet.createElement(name));
    if (text !== undefined) node.textContent = String(text);
    return node;
  };
  add(sheet.head, 'meta').setAttribute('charset', 'utf-8');
  add(sheet.head, 'style', STYLE);
  const table = add(sheet.body, 'table');
  const head = add(add(table, 'thead'), 'tr');
  for (const text of headers) add(head, 'th', text);
  const body = add(table, 'tbody');
  for (const cells of rows) {
    const row = add(body, 'tr');
    for (const cell of cells) add(row, 'td', cell);
  }
  page.document.write('<!doctype html>' + sheet.documentElement.outerHTML);
  page.document.close();
  page.print();
  return true;
}

const STYLE = `
  body { font: 11px/15px system-ui, sans-serif; }
  table { border-collapse: collapse; }
  th, td { padding: 4px 6px; border: 1px solid #b9c4ce; text-align: start; white-space: pre-line; }
  thead { display: table-header-group; }
  tr { break-inside: avoid; }
`;
