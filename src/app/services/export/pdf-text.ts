import type { jsPDF } from 'jspdf';
import type { UserOptions } from 'jspdf-autotable';
import { joinedLetters } from './arabic';

export const FONT = 'Amiri-Regular';
const FONT_FILE = 'Amiri-Regular-normal.ttf';

/** Sets a font with Latin and Arabic letters, given as a TrueType font in Base64. */
export function useFont(pdf: jsPDF, font: string) {
  pdf.addFileToVFS(FONT_FILE, font);
  pdf.addFont(FONT_FILE, FONT, 'normal');
  pdf.setFont(FONT, 'normal');
  // this font's full stop belongs to Arabic and would hang high in numbers; the Latin one has another sign
  const { codeMap } = pdf.getFont().metadata.cmap.unicode;
  codeMap['.'.charCodeAt(0)] = codeMap['․'.charCodeAt(0)];
}

/** Whether a text reads from the right: its first letter decides. */
const readsFromRight = (text: string) => /\p{Script=Arabic}/u.test(/\p{L}/u.exec(text)?.[0] ?? '');

/** Options for a text's direction. Pass them with every text: jsPDF would use those of the text before. */
export const textDirection = (text: string) => ({
  isInputVisual: false,
  isOutputVisual: true,
  isInputRtl: readsFromRight(text),
  isOutputRtl: false,
  isSymmetricSwapping: true,
});

/** The Arabic letter mark: nothing is drawn, but what stands beside it reads from the right. */
const MARK = '\u061c';

/**
 * A title or a cell as jsPDF takes it. In a text that reads from the right, a bracket between Latin letters and digits
 * would leave its place without the mark behind it.
 */
export function cellText(cell: unknown) {
  const text = joinedLetters(String(cell ?? ''));
  return readsFromRight(text) ? text.replaceAll(')', `)${MARK}`) : text;
}

export const directCell: UserOptions['didParseCell'] = ({ cell }) => {
  cell.styles.textOptions = textDirection(cell.text.join(' '));
};
