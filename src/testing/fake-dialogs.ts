/*
 * Answers dialogs from a script and notes each question in asked before it answers. The four kinds
 * have separate queues, so the order of answers counts only within a kind, while asked shows the
 * order across all of them.
 */
import type {
  AskOptions,
  OpenFileOptions,
  PickFolderOptions,
  SaveFileOptions,
} from '../bridge/dialog-questions.ts';
import type { Dialogs } from '../platform/dialogs/dialogs.ts';

/** What the user does, one answer a dialog. A dialog without one left is closed. */
export interface DialogScript {
  readonly openFile?: readonly (readonly string[])[];
  /**
   * An undefined entry closes one dialog and leaves the later answers for the next ones.
   */
  readonly saveFile?: readonly (string | undefined)[];
  readonly pickFolder?: readonly (string | undefined)[];
  readonly ask?: readonly number[];
}

export type AskedDialog =
  | { readonly kind: 'openFile'; readonly options: OpenFileOptions }
  | { readonly kind: 'saveFile'; readonly options: SaveFileOptions }
  | { readonly kind: 'pickFolder'; readonly options: PickFolderOptions }
  | { readonly kind: 'ask'; readonly options: AskOptions };

export interface FakeDialogs extends Dialogs {
  readonly asked: readonly AskedDialog[];
}

export function fakeDialogs(script: DialogScript = {}): FakeDialogs {
  const asked: AskedDialog[] = [];
  // Copied, since shift takes the answers out; the script of the caller stays whole.
  const files = [...(script.openFile ?? [])];
  const targets = [...(script.saveFile ?? [])];
  const folders = [...(script.pickFolder ?? [])];
  const buttons = [...(script.ask ?? [])];
  return {
    asked,
    async openFile(options) {
      asked.push({ kind: 'openFile', options });
      return files.shift() ?? [];
    },
    async saveFile(options) {
      asked.push({ kind: 'saveFile', options });
      return targets.shift();
    },
    async pickFolder(options) {
      asked.push({ kind: 'pickFolder', options });
      return folders.shift();
    },
    async ask(options) {
      asked.push({ kind: 'ask', options });
      // With ?? instead of ||, button 0 counts as an answer.
      return buttons.shift() ?? options.cancelButton;
    },
  };
}
