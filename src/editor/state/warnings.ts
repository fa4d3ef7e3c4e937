import { parseStoredList, readStored, writeStored } from './page-storage.ts';

/** The questions and hints that the user can turn off, in the order of the preferences. */
const suppressibleWarnings = [
  'simulationOverwrite',
  'gifMemory',
  'danglingCustomCodeReference',
  'widgetCountHigh',
  'languageSelect',
] as const;

export type SuppressibleWarning = (typeof suppressibleWarnings)[number];

export function isWarningSuppressed(id: SuppressibleWarning): boolean {
  return listSuppressedWarnings().includes(id);
}

export function setWarningSuppressed(id: SuppressibleWarning, suppressed: boolean): void {
  const others = listSuppressedWarnings().filter((other) => other !== id);
  storeSuppressed(suppressed ? [...others, id] : others);
}

export function clearSuppressedWarnings(): void {
  storeSuppressed([]);
}

export function listSuppressedWarnings(): readonly SuppressibleWarning[] {
  const stored = parseStoredList(readStored(storageKey));
  return suppressibleWarnings.filter((id) => stored.includes(id));
}

const storageKey = 'kz54-suppressed-warnings';

function storeSuppressed(ids: readonly SuppressibleWarning[]): void {
  writeStored(storageKey, JSON.stringify(ids));
}

/** More widgets than that on one screen make the product slow. */
export const widgetCountThreshold = 100;

type WidgetCountHandler = (count: number) => void;

let widgetCountHandler: WidgetCountHandler | undefined;
let widgetCountPauses = 0;

/** The dialog that shows the warning, while there is one. */
export function setWidgetCountWarningHandler(handler: WidgetCountHandler | undefined): void {
  widgetCountHandler = handler;
}

/** Warns once, when the threshold is passed. */
export function checkWidgetCountWarning(countBefore: number, countAfter: number): void {
  const isPassed = countBefore <= widgetCountThreshold && countAfter > widgetCountThreshold;
  if (!isPassed || widgetCountPauses > 0 || isWarningSuppressed('widgetCountHigh')) return;
  widgetCountHandler?.(countAfter);
}

/** For callers that tell of the widget count in their own way. */
export function withoutWidgetCountWarning<Result>(action: () => Result): Result {
  widgetCountPauses++;
  try {
    return action();
  } finally {
    widgetCountPauses--;
  }
}
