/** Whether a text has Chinese, Japanese or Korean characters, which LVGL's own fonts lack. */
export function hasCjkText(text: string): boolean {
  return cjkCharacter.test(text);
}

const cjkCharacter =
  /[\u1100-\u11ff\u2e80-\u2fdf\u3000-\u318f\u3400-\u4dbf\u4e00-\u9fff\ua960-\ua97f\uac00-\ud7af\uf900-\ufaff\ufe30-\ufe4f\uff00-\uffef]/;
