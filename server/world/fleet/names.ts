import { BETWEEN_NAMES } from '../../../src/app/domain/text';
import { chance, pick } from '../random';
import type { Asset } from '../types';

/** The letters of Saudi plates with their Arabic partners. */
const LETTERS: Record<string, string> = {
  A: 'أ',
  B: 'ب',
  J: 'ح',
  D: 'د',
  R: 'ر',
  S: 'س',
  X: 'ص',
  T: 'ط',
  E: 'ع',
  G: 'ق',
  K: 'ك',
  L: 'ل',
  Z: 'م',
  N: 'ن',
  H: 'هـ',
  U: 'و',
  V: 'ى',
};

/** "KHB 1207" becomes "KHB 1207@,@ك هـ ب 1207"; any other text stays as it is. */
export function bilingualPlate(plate: string): string {
  const [, letters = '', digits] = /^([A-Z]+) (\d+)$/.exec(plate) ?? [];
  const arabic = [...letters].map(letter => LETTERS[letter]);
  return letters && arabic.every(Boolean) ? `${plate}${BETWEEN_NAMES}${arabic.join(' ')} ${digits}` : plate;
}

/** The same without its Arabic form. */
export const plainPlate = ({ plateNo }: { plateNo: string }) => plateNo.split(BETWEEN_NAMES)[0];

/** Who had a vehicle at a moment. */
export const driverAt = ({ formerly, operatorName }: Asset, at: Date) =>
  formerly?.find(({ until }) => at < until)?.name ?? operatorName;

export function plateOf(seed: number): string {
  const letters = Object.keys(LETTERS);
  const drawn = [1, 2, 3].map(n => pick(letters, chance(seed, n)));
  return `${drawn.join('')} ${1000 + Math.floor(9000 * chance(seed, 4))}`;
}

const FIRST = [
  'Ahmed أحمد',
  'Khalid خالد',
  'Fahad فهد',
  'Saad سعد',
  'Yousef يوسف',
  'Omar عمر',
  'Majed ماجد',
  'Nasser ناصر',
  'Imran عمران',
  'Bilal بلال',
  'Tariq طارق',
  'Hassan حسن',
].map(pair => pair.split(' '));
const LAST = [
  'Al Harbi|الحربي',
  'Al Otaibi|العتيبي',
  'Al Qahtani|القحطاني',
  'Khan|خان',
  'Al Shehri|الشهري',
  'Siddiqui|صديقي',
  'Al Dossary|الدوسري',
  'Rahman|رحمن',
  'Al Mutairi|المطيري',
].map(pair => pair.split('|'));

/** As the two lists have lengths without a common factor, all pairs are used before one comes again. */
export function personOf(index: number): string {
  const first = FIRST[index % FIRST.length];
  const last = LAST[(index * 4 + Math.floor(index / 36)) % LAST.length];
  return `${first[0]} ${last[0]}${BETWEEN_NAMES}${first[1]} ${last[1]}`;
}
