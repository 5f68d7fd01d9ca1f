import { jsPDF } from 'jspdf';
import { autoTable } from 'jspdf-autotable';
import { columnWidths, measureBy, wrapped } from './column-widths';
import { cellText, directCell, FONT, textDirection, useFont } from './pdf-text';
import type { Table } from './table';

export interface PdfContent extends Table {
  /** One text a line. */
  title: readonly string[];
  align: 'left' | 'right';
  /** The TrueType font as Base64. */
  font: string;
  /** A PNG picture as a data address. */
  logo?: string;
}

const TEXT_SIZE = 10;
/** Arabic reaches further up and down than Latin. */
const LINE_HEIGHT = 1.35;
const INK = '#101a24';
const HAIRLINE = '#b9c4ce';
/** The heads of a full table would run into each other without the lines between the cells. */
const LINE = 0.1;

/** Lengths are in units of 4/3 pt. */
const LOGO = { x: 30, y: 10, width: 150, height: 50 };
const TITLE = { x: 400, y: 42, size: 25, lineHeight: 24 };
const TABLE_TOP = 70;
const SIDE = 30;
const MARGINS = { top: 1, right: 1, bottom: 1, left: 2 };
const HEAD_MARGINS = { ...MARGINS, top: 4, bottom: 4 };

/** A landscape A4 page with logo, title and a table that goes on over further pages. */
export function pdfDocument({ title, headers, rows, align, font, logo }: PdfContent): jsPDF {
  const pdf = new jsPDF({ orientation: 'landscape', unit: 'px', format: 'a4', compress: true });
  useFont(pdf, font);
  pdf.setLineHeightFactor(LINE_HEIGHT);

  pdf.setFontSize(TITLE.size);
  const lines = title.map(cellText);
  const end = pdf.internal.pageSize.getWidth() - SIDE;
  const x = Math.min(TITLE.x, ...lines.map(line => end - pdf.getTextWidth(line))); // a long one begins earlier
  lines.forEach((line, i) => pdf.text(line, x, TITLE.y + i * TITLE.lineHeight, textDirection(title[i])));
  if (logo) pdf.addImage(logo, 'PNG', LOGO.x, LOGO.y, LOGO.width, LOGO.height);

  pdf.setFontSize(TEXT_SIZE);
  const head = headers.map(cellText);
  const body = rows.map(cells => headers.map((_, column) => cellText(cells[column])));
  const measure = measureBy(sign => pdf.getTextWidth(sign));
  const margins = MARGINS.left + MARGINS.right;
  const widths = columnWidths([head, ...body], pdf.internal.pageSize.getWidth() - 2 * SIDE, measure, margins);
  autoTable(pdf, {
    theme: 'grid',
    rowPageBreak: 'avoid',
    startY: TABLE_TOP,
    margin: { top: TABLE_TOP, left: SIDE, right: SIDE },
    head: [head],
    body: body.map(cells => cells.map((cell, column) => wrapped(cell, widths[column] - margins, measure))),
    columnStyles: Object.fromEntries(widths.map((cellWidth, column) => [column, { cellWidth }])),
    styles: {
      font: FONT,
      fontStyle: 'normal',
      fontSize: TEXT_SIZE,
      halign: align,
      lineColor: HAIRLINE,
      textColor: INK,
    },
    headStyles: { cellPadding: HEAD_MARGINS, fillColor: INK, textColor: '#ffffff', lineWidth: LINE },
    bodyStyles: { cellPadding: MARGINS },
    didParseCell: directCell,
  });
  return pdf;
}
