// Chinese, Japanese and Korean characters, which LVGL's own fonts and most others lack.

export function hasCjkText(text: string): boolean {
  return cjkCharacter.test(text);
}

/** Each once, in the order of the text. */
export function cjkCharsOf(text: string): string {
  return [...new Set(text)].filter(hasCjkText).join('');
}

const cjkCharacter =
  /[\u1100-\u11ff\u2e80-\u2fdf\u3000-\u318f\u3400-\u4dbf\u4e00-\u9fff\ua960-\ua97f\uac00-\ud7af\uf900-\ufaff\ufe30-\ufe4f\uff00-\uffef]/;
