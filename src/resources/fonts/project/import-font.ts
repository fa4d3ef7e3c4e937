import { constants } from 'node:fs';
import { copyFile } from 'node:fs/promises';
import { basename, join, parse } from 'node:path';
import type { FontImportRequest } from '../../../bridge/font-operations.ts';
import type { ResourceImportResult } from '../../../bridge/image-operations.ts';
import { withSlashes } from '../../folders/resource-paths.ts';
import { fontDigest } from '../font-content.ts';
import { projectFonts } from './font-folder.ts';
import { recordImportedFontMeta } from './font-meta.ts';

/** Copies a font into the project, and notes where it came from. */
export async function importFont(
  request: FontImportRequest,
  origin: 'imported' | 'system' = 'imported',
): Promise<ResourceImportResult> {
  const { projectDir, sourcePath } = request;
  const answer = await copyFont(request);
  if (answer.success) {
    const systemFontPath = origin === 'system' ? sourcePath : undefined;
    // The font is there all the same.
    await recordImportedFontMeta(projectDir, answer.relativePath, systemFontPath).catch(() => {});
  }
  return answer;
}

async function copyFont(request: FontImportRequest): Promise<ResourceImportResult> {
  const { projectDir, sourcePath, renameOnConflict } = request;
  const answer = await projectFonts.import({ ...request, targetFolder: '' });
  if (!('conflict' in answer)) return answer;

  const name = basename(withSlashes(sourcePath));
  const folder = projectFonts.rootOf(projectDir);
  if (renameOnConflict) {
    const relativePath = await copyUnderFreeName(sourcePath, folder, name);
    return { success: true, relativePath };
  }
  const isSame = await filesAreIdentical(sourcePath, join(folder, name));
  return isSame ? { success: true, relativePath: name } : answer;
}

/** "Demo.ttf" becomes "Demo (2).ttf", or the next number that is free. */
async function copyUnderFreeName(source: string, folder: string, name: string): Promise<string> {
  const { name: stem, ext } = parse(name);
  for (let number = 2; ; number++) {
    const freeName = `${stem} (${number})${ext}`;
    try {
      await copyFile(source, join(folder, freeName), constants.COPYFILE_EXCL);
      return freeName;
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'EEXIST') throw error;
    }
  }
}

async function filesAreIdentical(a: string, b: string): Promise<boolean> {
  const digests = await Promise.all([a, b].map((path) => fontDigest(path).catch(() => undefined)));
  return digests[0] !== undefined && digests[0] === digests[1];
}
