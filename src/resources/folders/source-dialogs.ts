/*
 * Asks the user for one or several source files and turns what the dialog gives into a choice. No
 * path means that it was closed. A dialog that throws also answers as canceled, with the error
 * text added, so callers get a result either way.
 */
import { errorText } from '../../base/error-text.ts';
import type { OpenFileOptions } from '../../bridge/dialog-questions.ts';
import type { MultiSourceChoice, SourceChoice } from '../../bridge/image-operations.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';

/** Lets the user choose files that are to come into the project. */
export function sourceDialogs(dialogs: Dialogs, name: string, extensions: readonly string[]) {
  // The second filter admits any file, so a chosen path may have an extension that isn't in the
  // list.
  const filters: OpenFileOptions['filters'] = [
    { name, extensions },
    { name: 'All Files', extensions: ['*'] },
  ];
  return {
    async selectSource(): Promise<SourceChoice> {
      try {
        const [filePath] = await dialogs.openFile({ filters });
        // A closed dialog gives an empty list, which leaves `filePath` undefined.
        return filePath ? { canceled: false, filePath } : { canceled: true };
      } catch (error) {
        return { canceled: true, error: errorText(error) };
      }
    },

    async selectSources(): Promise<MultiSourceChoice> {
      try {
        const filePaths = await dialogs.openFile({ filters, multiple: true });
        return filePaths.length > 0
          ? { canceled: false, filePaths }
          : { canceled: true, filePaths: [] };
      } catch (error) {
        return { canceled: true, filePaths: [], error: errorText(error) };
      }
    },
  };
}
