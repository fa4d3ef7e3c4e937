/** "\r\n" when most lines of the text end so. */
export function lineBreakOf(text: string): string {
  const pairs = text.split('\r\n').length - 1;
  const feeds = text.split('\n').length - 1;
  return pairs > feeds - pairs ? '\r\n' : '\n';
}

export const withLineBreaks = (text: string, lineBreak: string): string =>
  text.replace(/\r\n|\r|\n/g, lineBreak);

/** The lines of a text, each with its line break. */
export const splitLines = (text: string): readonly string[] =>
  text.match(/[^\n]*\n|[^\n]+$/g) ?? [];

export interface LineEdit {
  /** From 1. */
  readonly startLine: number;
  /** One less than the start: the content is inserted before it. */
  readonly endLine: number;
  readonly content: string;
  readonly lineBreak: string;
}

/** The text with other lines, and those that had stood there; or what is wrong with the range. */
export function replaceLines(
  text: string,
  { startLine, endLine, content, lineBreak }: LineEdit,
): { readonly text: string; readonly replaced: readonly string[] } | string {
  const lines = splitLines(text);
  const count = lines.length;
  const pastEnd = `is past the end of the file, which has ${count} line(s).`;
  if (startLine > count + 1) {
    return `startLine ${startLine} ${pastEnd} Use ${count + 1} to append.`;
  }
  if (endLine < startLine - 1) return 'endLine must be at least startLine - 1.';
  if (endLine > count) return `endLine ${endLine} ${pastEnd}`;

  const before = lines.slice(0, startLine - 1).join('');
  const replaced = lines.slice(startLine - 1, endLine);
  const after = lines.slice(endLine).join('');
  const added = withLineBreaks(content, lineBreak);
  const isAppended = added && before && !after && replaced.length === 0;
  return {
    text: [
      before,
      isAppended && !before.endsWith('\n') ? lineBreak : '',
      added,
      added && after && !added.endsWith('\n') ? lineBreak : '',
      after,
    ].join(''),
    replaced: replaced.map((line) => line.replace(/\r?\n$/, '')),
  };
}
