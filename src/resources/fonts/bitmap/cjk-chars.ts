/** The Chinese, Japanese and Korean characters of a text, each once. */
export function cjkCharsOf(text: string): string {
  return [...new Set(text.match(cjkCharacter))].join('');
}

const cjkCharacter =
  /[\u1100-\u11ff\u2e80-\u2fdf\u3000-\u318f\u3400-\u4dbf\u4e00-\u9fff\ua960-\ua97f\uac00-\ud7af\uf900-\ufaff\ufe30-\ufe4f\uff00-\uffef]/g;
