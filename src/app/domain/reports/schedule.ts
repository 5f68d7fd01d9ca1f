import { utcDay } from '../time';
import { mailerror, mailValidation } from '../validation';
import { joined, last } from './choice';
import type { Asker, ReportEntries } from './definition';

/** The reports that can come by mail, and what the server calls them there. */
const MAILED: Readonly<Record<string, string>> = {
  'Vehicle movement report': 'Movement Report',
  'Stop report': 'Stop Report',
  'Executive summary report': 'Summary Report',
  'Overall summary report': 'Summary By Day',
  'Alert report': 'Alert Report',
  'Speed report': 'Speed Report',
};

export const comesByMail = (report: string) => Object.hasOwn(MAILED, report);

/** A report's own name, by what the server calls it in mails. */
export const mailedReport = (type = '') => Object.keys(MAILED).find(name => MAILED[name] === type) ?? type;

/** A report that the server sends by mail again and again. */
export interface RecurrenceRecord {
  id: string | number;
  status?: string;
  createdon?: string;
  type?: string;
  /** Vehicle ids, joined by ",". */
  plateno?: string;
  /** Their plates, each with a comma behind it: the app adds them to what the server sent. */
  plateNoCon?: string;
  emailAddress?: string;
}

/** How many were entered, and those that mail can have. */
function recipients(entered: string) {
  const parts = entered.split(',').filter(part => part.trim());
  return { parts, valid: parts.filter(mailValidation) };
}

const TOO_MANY = 'Plese Enter Only 4 Emails';
/** Whether a refusal is about the addresses. */
export const isAboutMail = (refusal: string) => [TOO_MANY, mailerror].includes(refusal);

/** Why a schedule can't be asked for as it is entered. */
export function scheduleRefusal({ allReportList, multipleEmail, formatXlPdf, vin }: ReportEntries): string | undefined {
  if (!allReportList || !multipleEmail || !formatXlPdf || !joined(vin)) return 'Please select the valid data';
  const { parts, valid } = recipients(multipleEmail);
  if (parts.length > 4) return TOO_MANY;
  return valid.length < parts.length || !valid.length ? mailerror : undefined;
}

/** The schedule as the server wants it; one address stands alone, several each with a comma behind it. */
export function schedule({ allReportList, multipleEmail, formatXlPdf, vin }: ReportEntries, asker: Asker, now: Date) {
  const { parts, valid } = recipients(multipleEmail);
  const [year, month, day] = utcDay(now).split('-');
  return {
    companyID: asker.company,
    branchID: asker.company,
    userID: asker.user,
    reportType: Object.hasOwn(MAILED, allReportList) ? MAILED[allReportList] : undefined,
    format: formatXlPdf,
    mailcount: String(parts.length),
    multivins: joined(vin),
    vin: last(vin),
    Date: `${day}-${month}-${year}`,
    email: parts.length > 1 ? valid.map(address => `${address},`).join('') : valid[0],
  };
}
