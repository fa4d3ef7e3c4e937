/** One row of two texts side by side. */
export interface DiffRow {
  readonly kind: 'equal' | 'delete' | 'insert' | 'replace';
  readonly left?: DiffLine;
  readonly right?: DiffLine;
}

export interface DiffLine {
  /** Counted from 1, on its own side. */
  readonly no: number;
  readonly text: string;
}

/** Compares two texts line by line. The kind of the line breaks doesn't count. */
export function diffLines(oldText: string, newText: string): readonly DiffRow[] {
  const oldLines = splitDiffLines(oldText);
  const newLines = splitDiffLines(newText);
  const shorter = Math.min(oldLines.length, newLines.length);
  let head = 0;
  while (head < shorter && oldLines[head] === newLines[head]) head++;
  let tail = 0;
  while (head + tail < shorter && oldLines.at(-1 - tail) === newLines.at(-1 - tail)) tail++;

  const matches = matchLines(
    oldLines.slice(head, oldLines.length - tail),
    newLines.slice(head, newLines.length - tail),
  );
  const rows: DiffRow[] = [];
  let [oldDone, newDone] = [0, 0];
  const addEqual = (count: number) => {
    for (let i = 0; i < count; i++) {
      const text = oldLines[oldDone] ?? '';
      const [left, right] = [
        { no: ++oldDone, text },
        { no: ++newDone, text },
      ];
      rows.push({ kind: 'equal', left, right });
    }
  };
  const addChangesUpTo = (oldEnd: number, newEnd: number) => {
    while (oldDone < oldEnd || newDone < newEnd) {
      const left = oldDone < oldEnd ? { no: oldDone + 1, text: oldLines[oldDone++] ?? '' } : null;
      const right = newDone < newEnd ? { no: newDone + 1, text: newLines[newDone++] ?? '' } : null;
      rows.push(changedRow(left, right));
    }
  };
  addEqual(head);
  matches.forEach((newPlace, oldPlace) => {
    if (newPlace < 0) return;
    addChangesUpTo(head + oldPlace, head + newPlace);
    addEqual(1);
  });
  addChangesUpTo(oldLines.length - tail, newLines.length - tail);
  addEqual(tail);
  return rows;
}

function changedRow(left: DiffLine | null, right: DiffLine | null): DiffRow {
  if (!right) return { kind: 'delete', left: left ?? undefined };
  return left ? { kind: 'replace', left, right } : { kind: 'insert', right };
}

export type Span = readonly [start: number, end: number];

/** What differs in the two lines of a row, between what their starts and their ends have in common. */
export function changedSpans({ kind, left, right }: DiffRow): readonly Span[] {
  if (kind !== 'replace' || !left || !right) return [];
  const [a, b] = [left.text, right.text];
  let start = 0;
  const shorter = Math.min(a.length, b.length);
  while (start < shorter && a.charCodeAt(start) === b.charCodeAt(start)) start++;
  let [endA, endB] = [a.length, b.length];
  while (endA > start && endB > start && a.charCodeAt(endA - 1) === b.charCodeAt(endB - 1)) {
    endA--;
    endB--;
  }
  return [
    [start, endA],
    [start, endB],
  ];
}

/** How many lines one side has that the other lacks, wherever they stand. */
export function lineChangeCounts(
  oldText: string,
  newText: string,
): { readonly added: number; readonly removed: number } {
  const oldLines = splitDiffLines(oldText);
  const left = new Map<string, number>();
  for (const line of oldLines) left.set(line, (left.get(line) ?? 0) + 1);
  let added = 0;
  let kept = 0;
  for (const line of splitDiffLines(newText)) {
    const count = left.get(line) ?? 0;
    if (count > 0) {
      left.set(line, count - 1);
      kept++;
    } else added++;
  }
  return { added, removed: oldLines.length - kept };
}

/** A line break at the end starts no further line. */
export function splitDiffLines(text: string): readonly string[] {
  if (text === '') return [];
  const lines = (text.includes('\r') ? text.replace(/\r\n?/g, '\n') : text).split('\n');
  if (lines.at(-1) === '') lines.pop();
  return lines;
}

/** For each old line the place of the new one that is the same, or -1. */
function matchLines(oldLines: readonly string[], newLines: readonly string[]): Int32Array {
  const [oldIds, newIds] = internLines(oldLines, newLines);
  const isInNew = new Uint8Array(oldLines.length);
  for (const id of newIds) if (id >= 0) isInNew[id] = 1;

  // What one side has alone matches nothing. Without it the search is many times shorter.
  const oldShared: number[] = [];
  oldIds.forEach((id, place) => isInNew[id] && oldShared.push(place));
  const newShared: number[] = [];
  newIds.forEach((id, place) => id >= 0 && newShared.push(place));
  const alone = oldLines.length - oldShared.length + newLines.length - newShared.length;
  const sharedMatches = myersDiff(
    Int32Array.from(oldShared, (place) => oldIds[place] ?? 0),
    Int32Array.from(newShared, (place) => newIds[place] ?? 0),
    diffMaxEditSteps - alone,
  );
  const matches = new Int32Array(oldLines.length).fill(-1);
  sharedMatches.forEach((y, x) => {
    if (y >= 0) matches[oldShared[x] ?? 0] = newShared[y] ?? 0;
  });
  return matches;
}

/**
 * Numbers in place of the lines, since they are compared quicker: the place where a text first
 * stands among the old lines, or -1.
 */
function internLines(
  oldLines: readonly string[],
  newLines: readonly string[],
): readonly [Int32Array, Int32Array] {
  const firstPlaces = new Map<string, number>();
  const oldIds = new Int32Array(oldLines.length);
  oldLines.forEach((line, place) => {
    const known = firstPlaces.get(line);
    if (known === undefined) firstPlaces.set(line, place);
    oldIds[place] = known ?? place;
  });
  // Most lines follow each other as before, and need not be looked up.
  let expected = 0;
  const newIds = new Int32Array(newLines.length);
  newLines.forEach((line, place) => {
    const oldPlace = oldLines[expected] === line ? expected : firstPlaces.get(line);
    newIds[place] = oldPlace === undefined ? -1 : (oldIds[oldPlace] ?? -1);
    expected = (oldPlace ?? expected) + 1;
  });
  return [oldIds, newIds];
}

/** Bounds the time and memory of the search. Texts that differ more are set side by side as they are. */
const diffMaxEditSteps = 1500;

/**
 * For each item of `a` its place in `b`, or -1, as Myers finds them ("An O(ND) Difference Algorithm").
 * Nothing matches when the way from one list to the other takes more than `maxSteps`.
 */
function myersDiff(a: Int32Array, b: Int32Array, maxSteps: number): Int32Array {
  /**
   * For each number of steps, how far in `a` they lead on each diagonal. A diagonal is x - y; after
   * n steps there are n + 1 of them, from -n to n.
   */
  const frontiers: Int32Array[] = [];
  let last = new Int32Array(1);
  for (let steps = 0; steps <= maxSteps; steps++) {
    const next = new Int32Array(steps + 1);
    frontiers.push(next);
    for (let i = 0; i <= steps; i++) {
      const diagonal = 2 * i - steps;
      let x = isInsertion(last, i, steps) ? (last[i] ?? 0) : (last[i - 1] ?? 0) + 1;
      while (x < a.length && x - diagonal < b.length && a[x] === b[x - diagonal]) x++;
      next[i] = x;
      if (x >= a.length && x - diagonal >= b.length) {
        return myersBacktrack(frontiers, a.length, b.length);
      }
    }
    last = next;
  }
  return new Int32Array(a.length).fill(-1);
}

/** Whether the way to a diagonal comes from the one above it. From the one below it's a deletion. */
function isInsertion(last: Int32Array, i: number, steps: number): boolean {
  return i === 0 || (i !== steps && (last[i - 1] ?? 0) < (last[i] ?? 0));
}

function myersBacktrack(frontiers: readonly Int32Array[], n: number, m: number): Int32Array {
  const matches = new Int32Array(n).fill(-1);
  let [x, y] = [n, m];
  for (let steps = frontiers.length - 1; steps > 0; steps--) {
    const last = frontiers[steps - 1]!;
    const i = (x - y + steps) / 2;
    const isInserted = isInsertion(last, i, steps);
    const previousX = isInserted ? (last[i] ?? 0) : (last[i - 1] ?? 0);
    const start = isInserted ? previousX : previousX + 1;
    while (x > start) matches[--x] = --y;
    if (isInserted) y--;
    else x--;
  }
  while (x > 0) matches[--x] = --y;
  return matches;
}
