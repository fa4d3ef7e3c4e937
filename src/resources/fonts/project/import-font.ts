/*
 * Brings a font file into the project's font folder and notes its origin. `importFont` first lets
 * `refuseFont` look into the file, then `copyFont` copies it and settles a clash of names, and
 * only a success is noted. The note needs the copy in place, because it reads the font's names
 * from there.
 */
import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join, parse } from 'node:path';
import { fileNameOf } from '../../../base/file-name.ts';
import type { FontImportRequest } from '../../../bridge/font-operations.ts';
import type { HostFailure } from '../../../bridge/host-result.ts';
import type { ResourceImportResult } from '../../../bridge/image-operations.ts';
import { fontExtensions } from '../../../model/resources/import-extensions.ts';
import { copyFileWhole } from '../../../platform/files/copy-file.ts';
import { isPlainFile } from '../../../platform/files/is-plain-file.ts';
import { fileExtensionOf, nameOnDisk } from '../../folders/resource-paths.ts';
import { fontDigest } from '../font-content.ts';
import { isUsableFont } from '../sfnt/font-glyphs.ts';
import { projectFonts } from './font-folder.ts';
import { recordImportedFontMeta } from './font-meta.ts';

/** Copies a font into the project, and notes where it came from. */
export async function importFont(
  request: FontImportRequest,
  origin: 'imported' | 'system' = 'imported',
): Promise<ResourceImportResult> {
  const { projectDir, sourcePath } = request;
  // A refusal ends it here: the copying starts only when `refuseFont` returns undefined.
  const answer = (await refuseFont(sourcePath)) ?? (await copyFont(request));
  if (answer.success) {
    // Stays undefined for an ordinary import, which is then noted as 'imported' without its
    // source.
    const systemFontPath = origin === 'system' ? sourcePath : undefined;
    // The font is there all the same.
    await recordImportedFontMeta(projectDir, answer.relativePath, systemFontPath).catch(() => {});
  }
  return answer;
}

/** Why a file is no font to work with. What else may be wrong with it, the copying tells. */
async function refuseFont(sourcePath: string): Promise<HostFailure | undefined> {
  // Undefined means no objection, not that the font is good: another extension is left to the
  // import to judge.
  if (!fontExtensions.includes(fileExtensionOf(sourcePath))) return undefined;
  const refusal = {
    success: false,
    error: `not a usable font: ${fileNameOf(sourcePath)}`,
  } as const;
  // Something that exists but is no plain file is refused. A path that leads nowhere passes, and
  // the copying reports it.
  if (!isPlainFile(sourcePath)) return existsSync(sourcePath) ? refusal : undefined;
  // A file that can't be read passes too, for the same reason.
  const bytes = await readFile(sourcePath).catch(() => undefined);
  return !bytes || isUsableFont(bytes) ? undefined : refusal;
}

async function copyFont(request: FontImportRequest): Promise<ResourceImportResult> {
  const { projectDir, sourcePath, renameOnConflict } = request;
  const answer = await projectFonts.import({ ...request, targetFolder: '' });
  // Successes and other failures go back as they are. Only a name that is taken needs a decision
  // below.
  if (!('conflict' in answer)) return answer;

  const name = fileNameOf(sourcePath);
  const folder = projectFonts.rootOf(projectDir);
  // Renaming comes before the comparison, so with this option even an identical font gets a second
  // copy.
  if (renameOnConflict) {
    const relativePath = await copyUnderFreeName(sourcePath, folder, name);
    return { success: true, relativePath };
  }
  // The same font under the same name counts as imported, without a copy. A different one returns
  // the conflict to the caller.
  const isSame = await filesAreIdentical(sourcePath, join(folder, name));
  return isSame ? { success: true, relativePath: await nameOnDisk(folder, name) } : answer;
}

/** "Demo.ttf" becomes "Demo (2).ttf", or the next number that is free. */
async function copyUnderFreeName(source: string, folder: string, name: string): Promise<string> {
  // Splits at the last dot: "Demo.v1.ttf" becomes "Demo.v1 (2).ttf".
  const { name: stem, ext } = parse(name);
  // Has no upper limit: it ends with the first copy that succeeds, or with an error that the
  // copying throws.
  for (let number = 2; ; number++) {
    const freeName = `${stem} (${number})${ext}`;
    // The copying itself tells whether a name is taken, so no other file can slip in between a
    // check and the copy.
    if (await copyFileWhole(source, join(folder, freeName))) return freeName;
  }
}

async function filesAreIdentical(a: string, b: string): Promise<boolean> {
  const digests = await Promise.all([a, b].map((path) => fontDigest(path).catch(() => undefined)));
  // A digest that failed is undefined. Without the first test, two unreadable files would pass as
  // identical.
  return digests[0] !== undefined && digests[0] === digests[1];
}
