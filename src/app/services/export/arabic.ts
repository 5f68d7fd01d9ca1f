/** Each letter's written forms: alone, at the end, at the start, in the middle. Letters that reach no next one have two. */
const FORMS = new Map<string, string[]>();

// Unicode lists the forms letter by letter in that order, and knows the letter of each.
for (const [first, last] of [
  [0xfe80, 0xfefc],
  [0xfb50, 0xfbb1],
  [0xfbd3, 0xfbe9],
  [0xfbfc, 0xfbff],
])
  for (let code = first; code <= last; code++) {
    const form = String.fromCharCode(code);
    const letter = form.normalize('NFKC');
    FORMS.set(letter, [...(FORMS.get(letter) ?? []), form]);
  }

const STRETCH = 'ـ';
const isMark = (sign: string) => /^\p{M}$/u.test(sign);
const takesHand = (sign: string | undefined) => !!sign && (sign === STRETCH || (FORMS.get(sign)?.length ?? 0) > 1);

/** Arabic letters in their joined forms, for writers that draw a text sign by sign. Everything else stays. */
export function joinedLetters(text: string): string {
  const signs = text.match(/ل[آأإا]|./gsu) ?? [];
  let result = '';
  let held = false; // the letter before reaches out to this one
  signs.forEach((sign, i) => {
    if (isMark(sign)) {
      result += sign;
      return;
    }
    const forms = FORMS.get(sign);
    const reaches =
      (forms?.length === 4 || sign === STRETCH) && takesHand(signs.slice(i + 1).find(next => !isMark(next)));
    result += forms?.[(held ? 1 : 0) + (reaches ? 2 : 0)] ?? sign;
    held = reaches;
  });
  return result;
}
