import type { LiveVehicleRecord } from '../../../interfaces/live';
import type { Texts } from '../../texts';

/** An info window's content, line by line, as an element: Google Maps reads a string as HTML. */
export function infoWindowContent(lines: readonly string[], title?: string): HTMLElement {
  const content = document.createElement('div');
  content.dir = 'auto';
  content.style.whiteSpace = 'pre-wrap';
  if (title !== undefined) content.append(Object.assign(document.createElement('b'), { textContent: title }), '\n');
  content.append(lines.join('\n'));
  return content;
}

/** The info window of a clicked vehicle. */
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
  return infoWindowContent(lines, splitNameArabic(record.plateNo));
}
