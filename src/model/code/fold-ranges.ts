import type { CodeLanguage, CodeToken } from './highlight.ts';

/** From the line that stays to the last one that is hidden, both counted from 0. */
export type FoldRanges = ReadonlyMap<number, number>;

type TokenLine = readonly CodeToken[];

const closers: Readonly<Record<CodeLanguage, ReadonlyMap<string, string>>> = {
  c: new Map([['{', '}']]),
  json: new Map([
    ['{', '}'],
    ['[', ']'],
  ]),
  plain: new Map(),
};

/** The blocks of more than one line. Braces in texts and comments are parts of longer tokens. */
export function findFoldRanges(lines: readonly TokenLine[], language: CodeLanguage): FoldRanges {
  const closerOf = closers[language];
  const closing = new Set(closerOf.values());
  const ranges = new Map<number, number>();
  const open: { readonly start: number; readonly closer: string }[] = [];
  // The last line with something in it, above the one that is looked at.
  let head: number | undefined;
  for (const [index, line] of lines.entries()) {
    const first = line.findIndex(({ text }) => text.trim() !== '');
    for (const [place, { text }] of line.entries()) {
      const closer = closerOf.get(text);
      if (closer) {
        // A brace that begins its line belongs to the function above it.
        open.push({ start: place === first ? (head ?? index) : index, closer });
      } else if (closing.has(text) && open.at(-1)?.closer === text) {
        const { start = index } = open.pop() ?? {};
        if (index > start) ranges.set(start, Math.max(index, ranges.get(start) ?? 0));
      }
    }
    if (first >= 0) head = index;
  }
  return ranges;
}

/** The numbers of the lines that closed folds leave in sight. */
export function visibleLines(
  count: number,
  ranges: FoldRanges,
  folded: ReadonlySet<number>,
): readonly number[] {
  const visible: number[] = [];
  for (let line = 0; line < count; line++) {
    visible.push(line);
    if (folded.has(line)) line = ranges.get(line) ?? line;
  }
  return visible;
}
