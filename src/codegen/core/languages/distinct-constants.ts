import { freeName } from '../../../model/naming/free-name.ts';

/** A C constant for each word. Words whose names are the same in C are told apart. */
export function distinctConstants(
  words: readonly string[],
  constantName: (word: string) => string,
): ReadonlyMap<string, string> {
  const constants = new Map<string, string>();
  const taken = new Set<string>();
  for (const word of new Set(words)) {
    const constant = freeName(constantName(word), (name) => taken.has(name));
    taken.add(constant);
    constants.set(word, constant);
  }
  return constants;
}
