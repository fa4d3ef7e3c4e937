/** What is left of a file after Git has merged the work of two people. */
export type MergedText =
  | { readonly text: string }
  /** Counted from 1. */
  | { readonly conflictLine: number };

/**
 * Each save stamps its time, which two people's saves therefore always disagree about. The later one
 * counts. Any other conflict has to be settled by people, and the first one is answered.
 */
export function settleSaveTimes(merged: string): MergedText {
  const settled: string[] = [];
  let conflict: Conflict | undefined;
  for (const [index, line] of merged.split('\n').entries()) {
    const marker = conflictMarker.exec(line)?.[1];
    if (!conflict) {
      if (marker === '<') conflict = { line: index + 1, side: 'ours', ours: '', theirs: '' };
      // Somebody has settled the conflict, and left a marker behind.
      else if (marker) return { conflictLine: index + 1 };
      else settled.push(line);
    } else if (marker === '>') {
      const { ours, theirs } = conflict;
      if (exceptSaveTime(ours) !== exceptSaveTime(theirs)) return { conflictLine: conflict.line };
      settled.push((saveTimeOf(ours) > saveTimeOf(theirs) ? ours : theirs).slice(0, -1));
      conflict = undefined;
    } else if (marker === '|' || marker === '=') {
      conflict.side = marker === '=' ? 'theirs' : undefined;
    } else if (conflict.side) {
      conflict[conflict.side] += `${line}\n`;
    }
  }
  return conflict ? { conflictLine: conflict.line } : { text: settled.join('\n') };
}

interface Conflict {
  readonly line: number;
  /** None is that which both began with. Git shows it only if it is told to. */
  side: 'ours' | 'theirs' | undefined;
  ours: string;
  theirs: string;
}

/** On Windows its line ends as those of the file do. */
const conflictMarker = /^([<|=>])\1{6}(?=[ \r]|$)/;

const saveTime = /(?<="modifiedAt": ")[^"]*/;

const exceptSaveTime = (side: string) => side.replace(saveTime, '');
const saveTimeOf = (side: string) => saveTime.exec(side)?.[0] ?? '';
