import { profileIdOf } from '../lvgl/versions.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import { designHas } from './design-has.ts';

/** Whether a text has Arabic letters, which look different beside others. */
export function hasJoinedLetters(text: string): boolean {
  return /[\u0620-\u065F\u066E-\u06EF]/.test(text);
}

/** Whether LVGL has to be built for Arabic letters. */
export const usesJoinedLetters = designHas(hasJoinedLetters);

/** Once it is built for Arabic letters, the keyboards of LVGL 9 have a key that offers them. */
export function hasArabicKeys(project: ProjectDocument): boolean {
  return profileIdOf(project.lvglVersion) === 'v9' && usesJoinedLetters(project);
}

/** A character that LVGL may put in the place of a letter, or of lam and alef. */
export interface JoinedForm {
  readonly form: string;
  readonly letters: string;
  /** Stands alone, and so looks as the letter itself. Many a font has it only as that. */
  readonly isAlone: boolean;
}

const charRange = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => String.fromCharCode(first + index));

export const joinedForms: readonly JoinedForm[] = [
  // پ چ ژ ک گ ی, and what Arabic itself has
  ...charRange(0xfb56, 0xfb59),
  ...charRange(0xfb7a, 0xfb7d),
  ...charRange(0xfb8a, 0xfb8b),
  ...charRange(0xfb8e, 0xfb95),
  ...charRange(0xfbfc, 0xfbff),
  ...charRange(0xfe81, 0xfefc),
].map((form, index, forms) => {
  const letters = form.normalize('NFKC');
  const isAlone = letters.length === 1 && forms[index - 1]?.normalize('NFKC') !== letters;
  return { form, letters, isAlone };
});

/** The forms that texts with these characters may need. */
export function formsOfLetters(chars: ReadonlySet<string>): string {
  return joinedForms
    .filter(({ letters }) => [...letters].every((letter) => chars.has(letter)))
    .map(({ form }) => form)
    .join('');
}

/**
 * Whether a text has letters that change beside others in ways that LVGL doesn't know: those of India
 * and its neighbours, Thai ones with two marks above them, and what Urdu has and Persian hasn't.
 */
export function needsShaping(text: string): boolean {
  return unshaped.test(text);
}

const unshaped =
  /[\u0900-\u0DFF\u0F00-\u109F\u1780-\u17FF\u0679\u0688\u0691\u06BA\u06BE\u06C1\u06D2]|[\u0E31\u0E34-\u0E37\u0E47][\u0E48-\u0E4E]|[\u0E48-\u0E4B]\u0E33/;
