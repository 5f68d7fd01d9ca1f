/*
 * Prints tables into a fake window and parses the written markup again, so that the tests look at
 * real elements and their text instead of comparing strings.
 */
import { printTable } from './print';

/** What is handed to the browser to print. */
function printed(...table: Parameters<typeof printTable>) {
  const written: string[] = [];
  const page = { document: { write: (html: string) => written.push(html), close: vi.fn() }, print: vi.fn() };
  vi.spyOn(window, 'open').mockReturnValue(page as unknown as Window);
  printTable(...table);
  // A document that is still open may not be laid out yet, so printing has to follow `close`.
  expect(page.print).toHaveBeenCalledAfter(page.document.close);
  return new DOMParser().parseFromString(written[0], 'text/html');
}

test('a table is printed as text, whatever its cells say', () => {
  const sheet = printed('Summary', ['Plate No'], [['<img src=x onerror=alert(1)>'], ['KHB 1207\nDriver 1']]);
  expect(sheet.querySelector('img')).toBeNull();
  expect([...sheet.querySelectorAll('th, td')].map(cell => cell.textContent)).toEqual([
    'Plate No',
    '<img src=x onerror=alert(1)>',
    'KHB 1207\nDriver 1',
  ]);
});

test('in Arabic the table reads from the right, but not the page: a browser would cut off what is too wide', () => {
  // `printTable` takes the direction from the app's own document. That one is shared, so it is
  // reset before the checks, which may throw.
  document.documentElement.dir = 'rtl';
  const sheet = printed('Summary', ['Plate No'], []);
  document.documentElement.dir = '';
  expect({ table: sheet.querySelector('table')!.dir, page: sheet.documentElement.dir }).toEqual({
    table: 'rtl',
    page: '',
  });
});
