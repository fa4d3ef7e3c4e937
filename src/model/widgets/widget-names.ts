import { toCIdentifier } from '../naming/c-identifier.ts';
import { numberedName } from '../naming/free-name.ts';

/** The names that new ones have to differ from, such as a Set of them. */
export interface TakenNames {
  has(name: string): boolean;
  add(name: string): unknown;
}

export function isValidVarName(name: string): boolean {
  return /^[A-Za-z][A-Za-z0-9_]{2,}$/.test(name);
}

/** The name of a new widget. The document is the screen or component that holds it. */
export function autoWidgetName(documentName: string, displayName: string, index: number): string {
  return `ui_${toCIdentifier(documentName)}_${displayName.replace(/\s/g, '')}_${index}`;
}

/** The smallest number, from the first one on, that gives a free automatic name. */
export function nextAutoNameIndex(
  takenNames: Pick<TakenNames, 'has'>,
  documentName: string,
  displayName: string,
  firstIndex = 1,
): number {
  let index = firstIndex;
  while (takenNames.has(autoWidgetName(documentName, displayName, index))) index++;
  return index;
}

/** A copy of a copy is named after the original. */
export function copyName(name: string, takenNames: Pick<TakenNames, 'has'>): string {
  const copy = `${name.replace(/_copy\d*$/, '')}_copy`;
  return takenNames.has(copy) ? numberedName(copy, (taken) => takenNames.has(taken)) : copy;
}
