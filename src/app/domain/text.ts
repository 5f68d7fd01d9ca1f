const DIGITS = '٠١٢٣٤٥٦٧٨٩';
const NAMES = '@,@';

/** The value as text, with Arabic-Indic digits where asked for. */
export function arabicDigits(value: string | number | null | undefined, arabic: boolean): string {
  const text = String(value ?? '');
  return arabic ? text.replace(/\d/g, digit => DIGITS[+digit]) : text;
}

/** The English or the Arabic form of "English@,@Arabic"; a name in one language serves both. */
export function nameFor(text: string | null | undefined, lang: 'en' | 'ar'): string {
  const [english, arabic] = (text ?? '').split(NAMES);
  return (lang === 'ar' && arabic?.trim()) || english;
}
