import { utcDay } from '../time';
import { mailerror, mailValidation } from '../validation';
import { joinedVins, lastVin } from './choice';
import type { Asker, ReportEntries } from './definition';

/** The reports that can be mailed regularly, with the server's names for them. */
const MAILED: Readonly<Record<string, string>> = {
  'Vehicle movement report': 'Movement Report',
  'Stop report': 'Stop Report',
  'Executive summary report': 'Summary Report',
  'Overall summary report': 'Summary By Day',
  'Alert report': 'Alert Report',
  'Speed report': 'Speed Report',
};

export const comesByMail = (report: string) => Object.hasOwn(MAILED, report);

/** The name of the report that the server calls `type`. */
export const mailedReport = (type = '') => Object.keys(MAILED).find(name => MAILED[name] === type) ?? type;

/**
 * For more vehicles, a list shows their number, and the plates when it is opened: they would fill the whole screen.
 */
export const MOST_PLATES = 6;

/** A report that the server mails regularly. */
export interface RecurrenceRecord {
  id: string | number;
  status?: string;
  createdon?: string;
  type?: string;
  /** The vehicles' ids, joined by ",". */
  plateno?: string;
  /** Their plates, with a comma after each. Added by the app. */
  plateNoCon?: string;
  emailAddress?: string;
}

/** The number of entered addresses, and those of them that are valid. */
function recipients(entered: string) {
  const parts = entered.split(',').filter(part => part.trim());
  return { parts, valid: parts.filter(mailValidation) };
}

const TOO_MANY = 'Plese Enter Only 4 Emails';
/** Whether the message is about the mail addresses. */
export const isAboutMail = (refusal: string) => [TOO_MANY, mailerror].includes(refusal);

/** The message if the schedule can't be saved with these entries. */
export function scheduleRefusal({ allReportList, multipleEmail, formatXlPdf, vin }: ReportEntries): string | undefined {
  if (!allReportList || !multipleEmail || !formatXlPdf || !joinedVins(vin)) return 'Please select the valid data';
  const { parts, valid } = recipients(multipleEmail);
  if (parts.length > 4) return TOO_MANY;
  return valid.length < parts.length || !valid.length ? mailerror : undefined;
}

/** The request that saves a schedule. A single address is sent as it is, several with a comma after each. */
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
    multivins: joinedVins(vin),
    vin: lastVin(vin),
    Date: `${day}-${month}-${year}`,
    email: parts.length > 1 ? valid.map(address => `${address},`).join('') : valid[0],
  };
}
