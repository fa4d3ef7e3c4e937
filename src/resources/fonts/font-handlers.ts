/*
 * Builds the object of handlers that answer font requests, from the dialogs, system and folders in
 * its context. Work on the project's own fonts goes to `projectFonts` and `importFont`, while
 * generating, measuring and showing a font go to modules of their own. The exports to a text file
 * or a subset font ask for a path and write only once there is one. The handlers share one piece
 * of changing state, the promise of the system font list.
 */
import { readFile } from 'node:fs/promises';
import { basename } from 'node:path';
import { fileStemOf } from '../../base/file-name.ts';
import type {
  FontOperations,
  FontSubsetRequest,
  FontSubsetResult,
} from '../../bridge/font-operations.ts';
import { canceled, type HostResult } from '../../bridge/host-result.ts';
import type { Handlers } from '../../bridge/operation.ts';
import { fontExtensions } from '../../model/resources/import-extensions.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';
import type { System } from '../../platform/system/system.ts';
import { fileExtensionOf } from '../folders/resource-paths.ts';
import { sourceDialogs } from '../folders/source-dialogs.ts';
import { type FontContext, generateFont } from './bitmap/generate-font.ts';
import { fontDataUrl } from './font-data-url.ts';
import { findFontMetrics } from './font-metrics.ts';
import { sortedUniqueChars, subsetFontBuffer } from './font-subset.ts';
import { allProjectFonts, projectFonts } from './project/font-folder.ts';
import { readFontMeta, removeFontMeta } from './project/font-meta.ts';
import { importFont } from './project/import-font.ts';
import { fontGlyphTester } from './sfnt/font-glyphs.ts';
import { listSystemFonts, systemFontFolders } from './system-fonts.ts';

export interface FontHandlersContext extends FontContext {
  readonly dialogs: Dialogs;
  readonly system: System;
}

export function fontHandlers(context: FontHandlersContext): Handlers<FontOperations> {
  const { folders, dialogs, system } = context;
  // Worked out once, so that the list of system fonts and the data URLs go by the same folders.
  const systemFolders = systemFontFolders(process.env, process);
  const { selectSource, selectSources } = sourceDialogs(dialogs, 'Fonts', fontExtensions);
  // Holds the promise and not its result, so requests that come during a scan wait for that same
  // scan.
  let systemFonts: ReturnType<typeof listSystemFonts> | undefined;

  return {
    // Both look in the same folder. `allProjectFonts` only accepts one more extension, that of the
    // prebuilt fonts.
    fontList: ({ projectDir, includePrebuilt }) =>
      (includePrebuilt ? allProjectFonts : projectFonts).list({ projectDir, relativeFolder: '' }),
    fontCount: projectFonts.count,
    fontOpenFolder: ({ projectDir }) =>
      projectFonts.openFolder({ projectDir, relativeFolder: '' }, system),

    fontImport: (request) => importFont(request),
    // The path goes on under the name that `importFont` expects. The origin 'system' makes it note
    // that path as the source of the font.
    fontImportSystem: ({ filePath, ...request }) =>
      importFont({ ...request, sourcePath: filePath }, 'system'),
    async fontListSystem({ refresh }) {
      // Set before the await: a second request finds the promise and starts no scan of its own. A
      // refresh replaces it for later requests too.
      if (refresh || !systemFonts) systemFonts = listSystemFonts(systemFolders);
      return { fonts: await systemFonts };
    },

    fontGetMeta: ({ projectDir }) =>
      orFailure(async () => ({ success: true, meta: await readFontMeta(projectDir) })),
    async fontDelete(request) {
      // The file goes first, and its note only after that worked. A font that could not be deleted
      // thus keeps its origin.
      const answer = await projectFonts.deleteFile(request);
      if (answer.success) {
        // The font has gone all the same.
        await removeFontMeta(request.projectDir, request.relativePath).catch(() => {});
      }
      return answer;
    },
    fontDeleteFolder: projectFonts.deleteFolder,

    fontGenerate: (request) =>
      orFailure(async () => {
        // Only the last part of the path counts: from "/p/generated/font/demo_16.c" come the name
        // "demo_16.c" and the relative path "generated/font/demo_16.c", with forward slashes on
        // every platform.
        const cFileName = basename((await generateFont(context, request)).path);
        return { success: true, cFileName, relativePath: `generated/font/${cFileName}` };
      }),
    // A font without metrics, such as one not converted yet, gives an empty object and no failure.
    fontGetMetrics: async (request) => (await findFontMetrics(folders, request)) ?? {},
    fontGetDataUrl: async (request) => ({
      dataUrl: await fontDataUrl(request, { folders, systemFontFolders: systemFolders }),
    }),

    fontImportCharsetTxt: () => importCharsetTxt(dialogs),
    fontExportCharsetTxt: ({ content }) => exportCharsetTxt(dialogs, content),
    fontSubsetExport: (request) => orFailure(() => exportSubsetFont(dialogs, request)),
    fontSelectSource: selectSource,
    fontMultiSelectSource: selectSources,
  };
}

// Characters that the user keeps in a text file.

const textFiles = [{ name: 'Text', extensions: ['txt'] }];
/**
 * The flag comes with the content and does not replace it, so a doubtful file still counts as a
 * success.
 */
type Charset = { readonly content: string; readonly suspectedBadEncoding: boolean };

function importCharsetTxt(dialogs: Dialogs): Promise<HostResult<Charset>> {
  return orFailure(async () => {
    // Only the first path is used. An empty answer leaves `path` undefined, which counts as
    // canceled.
    const [path] = await dialogs.openFile({ title: 'Import character set', filters: textFiles });
    if (!path) return canceled;
    // Leaves out a byte order mark, and puts U+FFFD where the file is no UTF-8.
    const content = new TextDecoder().decode(await readFile(path));
    // A file that really contains U+FFFD is flagged as well, hence no more than a suspicion.
    return { success: true, content, suspectedBadEncoding: content.includes('\ufffd') };
  });
}

function exportCharsetTxt(
  dialogs: Dialogs,
  content: string,
): Promise<HostResult<{ filePath: string }>> {
  return orFailure(async () => {
    const title = 'Export character set';
    const filePath = await dialogs.saveFile({
      title,
      defaultPath: 'charset.txt',
      filters: textFiles,
    });
    // Without a path nothing has been written yet.
    if (!filePath) return canceled;
    await replaceFile(filePath, content);
    return { success: true, filePath };
  });
}

/** Writes a copy of a font that has only some of its characters. */
async function exportSubsetFont(
  dialogs: Dialogs,
  { sourcePath, chars }: FontSubsetRequest,
): Promise<FontSubsetResult> {
  // Comes without its dot, which the error text and the proposed file name put in front
  // themselves.
  const extension = fileExtensionOf(sourcePath);
  if (!fontExtensions.includes(extension)) {
    return { success: false, error: `unsupported font format: .${extension}` };
  }
  // Control characters and plain spaces don't count as wanted, so the line breaks of a pasted text
  // do no harm: "b a", a line break and "b" become "ab". The order by code point also matters for
  // the comparison with `missingChars` below.
  const wanted = sortedUniqueChars(chars.replace(/[\p{Cc} ]/gu, ''));
  if (!wanted) return { success: false, error: 'no characters to keep' };

  // Read before the dialog opens, so a font that can't be read or has none of the characters ends
  // the export before the user is asked for a path.
  const font = await readFile(sourcePath);
  const hasGlyph = fontGlyphTester(font);
  // Spreading goes by code point, so a character outside the basic plane stays in one piece.
  const missingChars = [...wanted].filter((char) => !hasGlyph(char.codePointAt(0) ?? 0)).join('');
  // Filtering keeps the order, so the two strings are equal only if every character is missing.
  // With "AB" wanted and "B" missing the export goes on, and reports "B" at the end.
  if (missingChars === wanted) return { success: false, error: 'no glyphs found', missingChars };

  const filePath = await dialogs.saveFile({
    title: 'Export subset font',
    defaultPath: `${fileStemOf(sourcePath)}_subset.${extension}`,
    filters: [{ name: 'Fonts', extensions: fontExtensions }],
  });
  if (!filePath) return { success: false, canceled: true };
  // Gets all wanted characters, including those without a glyph.
  const subset = await subsetFontBuffer(font, wanted);
  await replaceFile(filePath, subset);
  // Both in bytes.
  const sizes = { originalSize: font.length, subsetSize: subset.length };
  return { success: true, filePath, ...sizes, missingChars };
}
