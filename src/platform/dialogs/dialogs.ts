import type {
  AskOptions,
  OpenFileOptions,
  PickFolderOptions,
  SaveFileOptions,
} from '../../bridge/dialog-questions.ts';

/** The questions that the host asks the user. A dialog that the user closes is an answer, not an error. */
export interface Dialogs {
  /** The chosen files: one at most unless `multiple` is set, none when the dialog was closed. */
  openFile(options: OpenFileOptions): Promise<readonly string[]>;
  /** The path to write to. The user has already agreed to replace a file that stands there. */
  saveFile(options: SaveFileOptions): Promise<string | undefined>;
  /** An existing folder. The user can create one in the dialog. */
  pickFolder(options: PickFolderOptions): Promise<string | undefined>;
  /** The index of the clicked button, `cancelButton` when the box was closed. */
  ask(options: AskOptions): Promise<number>;
}
