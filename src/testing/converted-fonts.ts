/*
 * Converts a design's fonts into a project folder and reads the generated files back as custom
 * files for a build. Without a folder from the caller, one in the cache is used that is named
 * after the design's content, so the same design finds its earlier files there.
 */
import { createHash } from 'node:crypto';
import { mkdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { BuildInputs } from '../codegen/core/build-context.ts';
import { fontPath } from '../codegen/service/files/stale-files.ts';
import { convertFonts } from '../codegen/service/fonts/convert-fonts.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';

const folders = createFolders(process.env, process.cwd());

/**
 * The fonts of a design, as a product has them. They are kept for the next run, unless there is a
 * project folder with fonts of its own.
 */
export async function convertedFonts(
  project: ProjectDocument,
  projectDir = keptFolder(project),
): Promise<Pick<BuildInputs, 'fonts' | 'customFiles'> & { readonly fontDir: string }> {
  mkdirSync(projectDir, { recursive: true });
  const convert = convertFonts({ folders, processes: childProcesses });
  const { fonts, errors, fileNames = [] } = await convert({ project, projectDir, isDryRun: false });
  // Stops here, as a build with some fonts missing would fail later and less clearly.
  if (errors.length > 0) throw new Error(errors.join('\n'));
  const customFiles = fileNames.map(fontPath).map((relativePath) => ({
    relativePath,
    content: readFileSync(join(projectDir, relativePath), 'utf8'),
  }));
  return { fonts, customFiles, fontDir: projectDir };
}

function keptFolder(project: ProjectDocument): string {
  // Any change that shows in the project's JSON leads to another folder, even one that has nothing
  // to do with fonts.
  const key = createHash('sha1').update(JSON.stringify(project)).digest('hex');
  return join(process.cwd(), 'node_modules/.cache/simulator/fonts', key);
}
