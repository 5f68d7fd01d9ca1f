import { jsPDF } from 'jspdf';
import { autoTable } from 'jspdf-autotable';
import { cellText, directCell, FONT, textDirection, useFont } from './pdf-text';
import type { Table } from './table';

export interface WideContent extends Table {
  title: string;
  /** Stands beside the title. */
  date?: string;
  /** The TrueType font as Base64. */
  font: string;
  /** A PNG picture as a data address. */
  logo: string;
}

const TEXT_SIZE = 10;
/** A title beside which a date stands is larger. */
const TITLE_SIZE = 12;
const GREY = 100;

/** A landscape A1 page for tables of many columns. It goes on over further pages. */
export function widePdf({ title, date, headers, rows, font, logo }: WideContent): jsPDF {
  const pdf = new jsPDF({ orientation: 'landscape', unit: 'px', format: 'a1', compress: true });
  useFont(pdf, font);
  pdf.setFontSize(date ? TITLE_SIZE : TEXT_SIZE);
  if (!date) pdf.setTextColor(GREY);
  pdf.text(cellText(title), 280, 20, textDirection(title));
  if (date) pdf.text(date, 490, 20);
  pdf.addImage(logo, 'PNG', 30, 1, 55, 25);

  pdf.setFontSize(TEXT_SIZE);
  pdf.setTextColor(GREY);
  autoTable(pdf, {
    theme: 'grid',
    head: [headers.map(cellText)],
    body: rows.map(cells => headers.map((_, column) => cellText(cells[column]))),
    styles: { font: FONT, fontStyle: 'normal' },
    didParseCell: directCell,
  });
  return pdf;
}
