// Whatever a project brings into C passes here: a text, a comment, a colour, a number. Names pass
// `toCIdentifier` of the model.

/** A C string of the same text, with its quotes. */
export function toCStringLiteral(text: string): string {
  return `"${escapeCText(text)}"`;
}

/** The same for a place that has quotes already. */
export function escapeCText(text: string): string {
  return (
    text
      .replace(/["\\]/g, '\\$&')
      .replace(/\n/g, '\\n')
      .replace(/[\0-\x1f\x7f]/g, toOctal)
      // Older compilers read ??= and its like as other characters.
      .replace(/\?(?=\?)/g, '?\\')
  );
}

/** Three digits end an octal escape, whatever follows. A hexadecimal one would go on. */
function toOctal(character: string): string {
  return `\\${character.charCodeAt(0).toString(8).padStart(3, '0')}`;
}

/** A text that can't end the comment it is quoted in. */
export function escapeCComment(text: string): string {
  return text.replaceAll('*/', '* /');
}

/** The argument of `lv_color_hex`. What is no colour becomes white. */
export function toCHexColor(value: unknown): string {
  if (typeof value === 'number') {
    const digits = Math.max(0, Math.trunc(value)).toString(16).slice(-6);
    return `0x${digits.toUpperCase().padStart(6, '0')}`;
  }
  return `0x${hexColorDigits(value) ?? 'FFFFFF'}`;
}

/** The six digits of a text that is a colour, with or without "#" or "0x". */
export function hexColorDigits(value: unknown): string | undefined {
  if (typeof value !== 'string') return undefined;
  const digits = /^(?:#|0x)?([0-9a-f]{3}|[0-9a-f]{6})$/i.exec(value.trim())?.[1];
  if (!digits) return undefined;
  return (digits.length === 3 ? digits.replace(/./g, '$&$&') : digits).toUpperCase();
}

/** For opacities and the like: of a greater number LVGL would take the remainder. */
export function toByte(value: number): number {
  return Math.min(255, Math.max(0, Math.round(value)));
}

/** What has to stay on one line, such as the value of a macro. */
export function toCLine(text: string): string {
  // A backslash at the end would draw in the next line.
  return text
    .replace(/\s*[\r\n]+\s*/g, ' ')
    .replace(/[\s\\]+$/, '')
    .trim();
}
