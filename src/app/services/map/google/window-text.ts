import type { LiveVehicleRecord } from '../../../interfaces/live';
import type { Texts } from '../../texts';

/** A window's content, line by line. The platform would read a plain string as markup. */
export function windowText(lines: readonly string[], title?: string): HTMLElement {
  const content = document.createElement('div');
  content.dir = 'auto';
  content.style.whiteSpace = 'pre-wrap';
  if (title !== undefined) content.append(Object.assign(document.createElement('b'), { textContent: title }), '\n');
  content.append(lines.join('\n'));
  return content;
}

/** What a clicked vehicle tells; a missing value stays empty. */
export function vehicleText(
  record: Partial<LiveVehicleRecord>,
  { t, splitNameArabic }: Pick<Texts, 't' | 'splitNameArabic'>,
): HTMLElement {
  const { odometer = '', finalOdometer = '', status = '', timeStamp = '', speed = '' } = record;
  const lines = [
    `${t('Today Odometer:')}  ${odometer}`,
    `${t('Total Odometer:')}  ${finalOdometer}`,
    `${t('Status:')}${status}`,
    `${t('Transmission Time:')}  ${timeStamp}`,
    `${t('Speed:')}${speed}`,
  ];
  return windowText(lines, splitNameArabic(record.plateNo));
}
