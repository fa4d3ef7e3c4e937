import { basename } from 'node:path';
import type { FontOperations } from '../../bridge/font-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import { fontExtensions } from '../../model/resources/import-extensions.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import type { System } from '../../platform/system/system.ts';
import { sourceDialogs } from '../folders/source-dialogs.ts';
import { type FontContext, generateFont } from './bitmap/generate-font.ts';
import { exportCharsetTxt, importCharsetTxt } from './charset-files.ts';
import { exportSubsetFont } from './export-subset-font.ts';
import { fontDataUrl } from './font-data-url.ts';
import { findFontMetrics } from './font-metrics.ts';
import { allProjectFonts, projectFonts } from './project/font-folder.ts';
import { readFontMeta, removeFontMeta } from './project/font-meta.ts';
import { importFont } from './project/import-font.ts';
import { listSystemFonts, systemFontFolders } from './system-fonts.ts';

export interface FontHandlersContext extends FontContext {
  readonly dialogs: Dialogs;
  readonly system: System;
}

export function fontHandlers(context: FontHandlersContext): Handlers<FontOperations> {
  const { folders, dialogs, system } = context;
  const systemFolders = systemFontFolders(process.env, process);
  const { selectSource, selectSources } = sourceDialogs(dialogs, 'Fonts', fontExtensions);
  let systemFonts: ReturnType<typeof listSystemFonts> | undefined;

  return {
    fontList: ({ projectDir, includePrebuilt }) =>
      (includePrebuilt ? allProjectFonts : projectFonts).list({ projectDir, relativeFolder: '' }),
    fontCount: projectFonts.count,
    fontOpenFolder: ({ projectDir }) =>
      projectFonts.openFolder({ projectDir, relativeFolder: '' }, system),

    fontImport: (request) => importFont(request),
    fontImportSystem: ({ filePath, ...request }) =>
      importFont({ ...request, sourcePath: filePath }, 'system'),
    async fontListSystem({ refresh }) {
      if (refresh || !systemFonts) systemFonts = listSystemFonts(systemFolders);
      return { fonts: await systemFonts };
    },

    fontGetMeta: ({ projectDir }) =>
      orFailure(async () => ({ success: true, meta: await readFontMeta(projectDir) })),
    async fontDelete(request) {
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
        const cFileName = basename((await generateFont(context, request)).path);
        return { success: true, cFileName, relativePath: `generated/font/${cFileName}` };
      }),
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
