/** A character of an arc label. An empty one ends the text. */
export interface ArcLetter {
  readonly char: string;
  /** Absent: that of the whole text. */
  readonly color?: string;
}

export const terminator: ArcLetter = { char: '' };

/**
 * Reads "#RRGGBB text#", by which a text colours its parts. As in LVGL a command without a colour
 * only loses its own characters, and one that is too short stands as it is.
 */
export function parseRecolorText(text: string): readonly ArcLetter[] {
  const letters: ArcLetter[] = [];
  let rest = text;
  while (rest !== '') {
    const isCommand = rest.startsWith('#');
    if (isCommand && rest.length < 8) return [...letters, ...lettersOf(rest)];
    const color = /^#[\da-f]{6}(?= )/i.exec(rest)?.[0];
    // The digits of the colour and all up to the next blank belong to the command.
    const start = isCommand ? (/^#[\da-f]{0,6}[^ ]* ?/i.exec(rest)?.[0].length ?? 0) : 0;
    const [shown = ''] = rest.slice(start).split('#', 1);
    letters.push(...lettersOf(shown, color));
    const end = start + shown.length;
    rest = rest.slice(isCommand ? end + 1 : end);
  }
  return letters;
}

export function lettersOf(text: string, color?: string): readonly ArcLetter[] {
  return [...text].map((char) => ({ char, color }));
}
