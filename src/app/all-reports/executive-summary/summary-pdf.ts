import type { ReportColumn } from '../../domain/reports/definition';

/** What the PDFs of vehicles' summaries hold. */
export const SUMMARY_PDF: readonly ReportColumn[] = [
  ['Plate No', 'plateNo'],
  ['Begin', 'begin'],
  ['Begin Location', 'beginLocation'],
  ['End Time', 'end'],
  ['End Location', 'endLocation'],
  ['Max Speed', 'maxSpeed'],
  ['Odometer', 'odometer'],
  ['Running', 'runningDuration'],
  ['Stop', 'stopDuration'],
  ['Towed', 'towedDuration'],
];
