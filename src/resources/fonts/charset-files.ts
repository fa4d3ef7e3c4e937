import { readFile } from 'node:fs/promises';
import { canceled, type HostResult } from '../../bridge/host-result.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';

// Characters that the user keeps in a text file.

const filters = [{ name: 'Text', extensions: ['txt'] }];
type Charset = { readonly content: string; readonly suspectedBadEncoding: boolean };

export function importCharsetTxt(dialogs: Dialogs): Promise<HostResult<Charset>> {
  return orFailure(async () => {
    const [path] = await dialogs.openFile({ title: 'Import character set', filters });
    if (!path) return canceled;
    // Leaves out a byte order mark, and puts U+FFFD where the file is no UTF-8.
    const content = new TextDecoder().decode(await readFile(path));
    return { success: true, content, suspectedBadEncoding: content.includes('\ufffd') };
  });
}

export function exportCharsetTxt(
  dialogs: Dialogs,
  content: string,
): Promise<HostResult<{ filePath: string }>> {
  return orFailure(async () => {
    const title = 'Export character set';
    const filePath = await dialogs.saveFile({ title, defaultPath: 'charset.txt', filters });
    if (!filePath) return canceled;
    await replaceFile(filePath, content);
    return { success: true, filePath };
  });
}
