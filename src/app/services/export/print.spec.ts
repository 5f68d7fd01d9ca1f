import { printTable } from './print';

test('a table is printed as text, whatever its cells say', () => {
  const written: string[] = [];
  const page = { document: { write: (html: string) => written.push(html), close: vi.fn() }, print: vi.fn() };
  vi.spyOn(window, 'open').mockReturnValue(page as unknown as Window);
  printTable('Summary', ['Plate No'], [['<img src=x onerror=alert(1)>'], ['KHB 1207\nDriver 1']]);
  const sheet = new DOMParser().parseFromString(written[0], 'text/html');
  expect(sheet.querySelector('img')).toBeNull();
  expect([...sheet.querySelectorAll('th, td')].map(cell => cell.textContent)).toEqual([
    'Plate No',
    '<img src=x onerror=alert(1)>',
    'KHB 1207\nDriver 1',
  ]);
  expect(page.print).toHaveBeenCalledAfter(page.document.close);
});
