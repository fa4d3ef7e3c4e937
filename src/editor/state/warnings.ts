import type { DeletedVarNameReference } from '../../model/events/deleted-references.ts';
import { parseStoredList, readStored, writeStored } from './page-storage.ts';
import { createPromptSlot } from './prompt-slot.ts';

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

/** Shows the code that names widgets about to be deleted, and hands over the user's decision. */
export type CustomCodeReferencePrompt = (
  references: readonly DeletedVarNameReference[],
  answer: (deleteAnyway: boolean) => void,
) => void;

let customCodeReferencePrompt: CustomCodeReferencePrompt | undefined;

export function setCustomCodeReferencePrompt(prompt: CustomCodeReferencePrompt | undefined): void {
  customCodeReferencePrompt = prompt;
}

/** Resolves to true when the widgets may be deleted, also when nobody can be asked. */
export async function confirmDanglingReferences(
  references: readonly DeletedVarNameReference[],
): Promise<boolean> {
  const prompt = customCodeReferencePrompt;
  if (!prompt || isWarningSuppressed('danglingCustomCodeReference')) return true;
  return new Promise((resolve) => prompt(references, resolve));
}

/** Asks before a new component cuts off hand-written code from its widgets, which nothing undoes. */
export const conversionQuestion = createPromptSlot<readonly DeletedVarNameReference[], boolean>(
  false,
);
