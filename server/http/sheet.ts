const SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };
const escaped = (text: string) => text.replace(/[&<>"]/g, sign => SIGNS[sign]);

/** Excel refuses sheets with one of these in their names. It accepts a stroke that only looks like "/". */
const sheetName = (name: string) => escaped(name.replaceAll('/', '\u2215').replace(/[\\?*[\]:]/g, ' '));

/** Tables as the sheets of a spreadsheet. Each cell has the type number or text, so that none is read as a formula. */
export function workbook(tables: Readonly<Record<string, readonly Record<string, unknown>[]>>): string {
  const cell = (value: unknown) => {
    const type = typeof value === 'number' ? 'Number' : 'String';
    return `<Cell><Data ss:Type="${type}">${escaped(String(value))}</Data></Cell>`;
  };
  const sheets = Object.entries(tables).map(([name, rows]) => {
    const lines = [Object.keys(rows[0] ?? {}), ...rows.map(row => Object.values(row))];
    const table = lines.map(cells => `<Row>${cells.map(cell).join('')}</Row>`).join('\n');
    return `<Worksheet ss:Name="${sheetName(name)}"><Table>\n${table}\n</Table></Worksheet>`;
  });
  const space = 'urn:schemas-microsoft-com:office:spreadsheet';
  return `<?xml version="1.0" encoding="UTF-8"?>
<?mso-application progid="Excel.Sheet"?>
<Workbook xmlns="${space}" xmlns:ss="${space}">${sheets.join('')}</Workbook>`;
}
