const SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };

/** Rows as a spreadsheet. Each cell has the type number or text, so that none is read as a formula. */
export function workbook(rows: readonly Record<string, unknown>[]): string {
  const cell = (value: unknown) => {
    const text = String(value).replace(/[&<>]/g, sign => SIGNS[sign]);
    return `<Cell><Data ss:Type="${typeof value === 'number' ? 'Number' : 'String'}">${text}</Data></Cell>`;
  };
  const table = [Object.keys(rows[0]), ...rows.map(row => Object.values(row))];
  const lines = table.map(cells => `<Row>${cells.map(cell).join('')}</Row>`);
  const space = 'urn:schemas-microsoft-com:office:spreadsheet';
  return `<?xml version="1.0" encoding="UTF-8"?>
<?mso-application progid="Excel.Sheet"?>
<Workbook xmlns="${space}" xmlns:ss="${space}"><Worksheet ss:Name="Summary"><Table>
${lines.join('\n')}
</Table></Worksheet></Workbook>`;
}
