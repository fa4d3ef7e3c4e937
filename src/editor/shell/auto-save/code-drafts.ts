import { essential, listOf, record, required, text } from '../../../model/project/record-kinds.ts';
import { t } from '../../i18n/texts.ts';
import { isUnsaved } from '../../state/code-tabs.ts';
import { design, designStore } from '../../state/design-store.ts';
import { parseStoredList, readStored, writeStored } from '../../state/page-storage.ts';

// No recovery copy of the project holds what was typed into the user's own files. It lies in the
// page's storage, which outlives a crash, until the user has saved or discarded it.

const keyOf = (projectFilePath: string) => `kz54-code-drafts:${projectFilePath}`;

/** The host gets all that is stored each time, so not with every key. */
const intervalMs = 1000;

let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Brings back what a crash has left of the project that was just opened, and keeps unsaved code
 * where the next one can't reach it, until the returned function is called.
 */
export function keepCodeDrafts(): () => void {
  restoreCodeDrafts();
  const unsubscribe = designStore.subscribe(({ projectFilePath, codeTabs }, previous) => {
    if (projectFilePath !== previous.projectFilePath) dropCodeDrafts(previous.projectFilePath);
    if (codeTabs === previous.codeTabs) return;
    // Once all is saved, the window may close at any moment.
    if (codeTabs.tabs.some(isUnsaved)) timer ??= setTimeout(writeCodeDrafts, intervalMs);
    else dropCodeDrafts(projectFilePath);
  });
  return () => {
    unsubscribe();
    stopWaiting();
  };
}

export function writeCodeDrafts(): void {
  stopWaiting();
  const { projectFilePath, codeTabs } = designStore.getState();
  const drafts = codeTabs.tabs.filter(isUnsaved);
  if (!projectFilePath || drafts.length === 0) return;
  writeStored(keyOf(projectFilePath), JSON.stringify(drafts));
}

/** The user has decided about them. */
export function dropCodeDrafts(projectFilePath: string | null): void {
  stopWaiting();
  if (!projectFilePath || readStored(keyOf(projectFilePath)) === null) return;
  writeStored(keyOf(projectFilePath), null);
}

function stopWaiting(): void {
  clearTimeout(timer);
  timer = undefined;
}

const storedDrafts = listOf(
  record({
    relativePath: essential(text),
    content: essential(text),
    baseline: text,
    typedOver: text,
    lineEnd: required(text, '\n'),
    lineEnds: listOf(text),
  }),
);

/** The code stands in the code view again, unsaved. */
function restoreCodeDrafts(): void {
  const { projectFilePath } = designStore.getState();
  const stored = projectFilePath && readStored(keyOf(projectFilePath));
  const tabs = storedDrafts(parseStoredList(stored || null), { count: 0 }) ?? [];
  if (tabs.length === 0) return;
  design.changeCodeTabs({ type: 'restore', tabs });
  const files = tabs.map(({ relativePath }) => relativePath).join(', ');
  design.addLog(t('logs.codegen.draftsRestored', { files }));
}
