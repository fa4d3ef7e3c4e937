import { errorText } from '../../base/error-text.ts';
import { changedOnDisk } from '../../bridge/project-operations.ts';
import { t } from '../i18n/texts.ts';
import { host } from './ask-host.ts';
import { type CodeTab, fileTextOf, isUnsaved } from './code-tabs.ts';
import { design, designStore } from './design-store.ts';
import { countFileChange } from './file-changes.ts';
import { projectDirOf } from './project-paths.ts';

/** Asks whether a file is written over that somebody else has changed. Without it the file stays. */
type ConfirmOverwrite = (path: string) => Promise<boolean | undefined>;

/** Writes what was typed into the user's own files. False when one could not be written; the log says why. */
export async function saveCustomFiles(confirmOverwrite?: ConfirmOverwrite): Promise<boolean> {
  const unsaved = designStore.getState().codeTabs.tabs.filter(isUnsaved);
  const answers = await Promise.all(unsaved.map((tab) => saveCustomFile(tab, confirmOverwrite)));
  return answers.every(Boolean);
}

/** Two texts of one file are written one after the other. */
let lastSave: Promise<unknown> = Promise.resolve();

export function saveCustomFile(
  tab: CodeTab,
  confirmOverwrite?: ConfirmOverwrite,
): Promise<boolean> {
  // Another project may be open when it is this one's turn.
  const { projectFilePath } = designStore.getState();
  const saving = lastSave.then(() =>
    projectFilePath ? write(tab, projectFilePath, confirmOverwrite) : false,
  );
  lastSave = saving;
  return saving;
}

async function write(
  tab: CodeTab,
  projectFilePath: string,
  confirmOverwrite?: ConfirmOverwrite,
): Promise<boolean> {
  const { relativePath: path, content: text } = tab;
  const { tabs } = designStore.getState().codeTabs;
  // An earlier save may have changed what is on disk.
  const { typedOver } = tabs.find(({ relativePath }) => relativePath === path) ?? tab;
  const request = {
    projectDir: projectDirOf(projectFilePath),
    relativePath: path,
    content: fileTextOf(tab),
  };
  try {
    let answer = await host().codegenSaveCustomFile({ ...request, replaced: typedOver });
    if (!answer.success && answer.error === changedOnDisk) {
      const isReplaced = await confirmOverwrite?.(path);
      if (isReplaced) answer = await host().codegenSaveCustomFile(request);
      else design.addLog(t('logs.codegen.customFileChanged', { path }), 'warn');
    }
    // The host tells the user how it went.
    const { success } = answer;
    if (success) countFileChange();
    const isStillOpen = designStore.getState().projectFilePath === projectFilePath;
    if (success && isStillOpen) design.changeCodeTabs({ type: 'saved', path, text });
    return success;
  } catch (error) {
    const detail = errorText(error);
    design.addLog(t('logs.codegen.saveCustomFileFailed', { path, detail }), 'error');
    return false;
  }
}
