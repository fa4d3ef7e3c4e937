/*
 * Writes translations to a CSV file that the user picks, and reads such a file back into entries.
 * Both handlers ask for a path first, answer `canceled` when there is none, and do all their work
 * inside `orFailure`, so that an error such as an unreadable file becomes a result.
 */
import { readFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { canceled } from '../bridge/host-result.ts';
import type { Handlers } from '../bridge/operation.ts';
import type { TranslationOperations } from '../bridge/translation-operations.ts';
import { buildTranslationCsv, parseTranslationCsv } from '../model/texts/translation-csv.ts';
import type { Dialogs } from '../platform/dialogs/dialogs.ts';
import { orFailure } from '../platform/files/or-failure.ts';
import { replaceFile } from '../platform/files/replace-file.ts';

const filters = [{ name: 'CSV', extensions: ['csv'] }];

/** Without it, spreadsheets take the texts for those of an old code page. */
const byteOrderMark = '\uFEFF';

/**
 * Looks at the first two bytes only: FF FE marks little-endian UTF-16 and FE FF big-endian. A
 * shorter file matches neither.
 */
const isUtf16 = (bytes: Buffer): boolean => ['fffe', 'feff'].includes(bytes.toString('hex', 0, 2));

/** Hands the texts of a project to translators, and takes them back. */
export function translationHandlers(dialogs: Dialogs): Handlers<TranslationOperations> {
  return {
    i18nExportCsv: ({ defaultPath, languages, entries }) =>
      orFailure(async () => {
        // The suggestion lies beside the given path: `/work/demo.kzlvgl` leads to
        // `/work/translations.csv`. Without a path, just the file name is suggested.
        const filePath = await dialogs.saveFile({
          title: 'Export translations',
          defaultPath: join(defaultPath ? dirname(defaultPath) : '', 'translations.csv'),
          filters,
        });
        if (!filePath) return canceled;
        await replaceFile(filePath, byteOrderMark + buildTranslationCsv(languages, entries));
        return { success: true, filePath };
      }),

    i18nImportCsv: ({ defaultPath }) =>
      orFailure(async () => {
        const [filePath] = await dialogs.openFile({
          title: 'Import translations',
          defaultPath: defaultPath && dirname(defaultPath),
          filters,
        });
        if (!filePath) return canceled;
        const bytes = await readFile(filePath);
        // Has to come before decoding, which would turn such a file into garbled text instead of a
        // clear error.
        if (isUtf16(bytes)) throw new Error('The file is in UTF-16, not in UTF-8');
        // The decoder drops the byte order mark, and puts U+FFFD for what is no UTF-8.
        const text = new TextDecoder().decode(bytes);
        // The import still succeeds, and the flag leaves the judgement to the caller.
        const suspectedBadEncoding = text.includes('\uFFFD');
        return {
          success: true,
          filePath,
          entries: parseTranslationCsv(text),
          suspectedBadEncoding,
        };
      }),
  };
}
