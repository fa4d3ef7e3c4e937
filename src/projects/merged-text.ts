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
  let conflictAt: number | undefined;
  const text = merged.replace(conflict, (whole, ours: string, theirs: string, at: number) => {
    if (exceptSaveTime(ours) === exceptSaveTime(theirs)) {
      return saveTimeOf(ours) > saveTimeOf(theirs) ? ours : theirs;
    }
    conflictAt ??= at;
    return whole;
  });
  if (conflictAt === undefined) return { text };
  return { conflictLine: merged.slice(0, conflictAt).split('\n').length };
}

/** Git also shows what both sides began with, if it is told to. */
const conflict =
  /^<{7}(?: .*)?\n([^]*?)(?:^\|{7}(?: .*)?\n[^]*?)?^={7}\r?\n([^]*?)^>{7}(?: .*)?(?:\n|$)/gm;

const saveTime = /(?<="modifiedAt": ")[^"]*/;

const exceptSaveTime = (side: string) => side.replace(saveTime, '');
const saveTimeOf = (side: string) => saveTime.exec(side)?.[0] ?? '';
