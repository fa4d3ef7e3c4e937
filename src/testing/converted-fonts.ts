import { createHash } from 'node:crypto';
import { join } from 'node:path';
import type { BuildInputs } from '../codegen/core/build-context.ts';
import { listGeneratedFontFiles } from '../codegen/service/files/listed-files.ts';
import { convertFonts } from '../codegen/service/fonts/convert-fonts.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';

const folders = createFolders(process.env, process.cwd());

/** The fonts of a design, as a product has them. They are kept for the next run. */
export async function convertedFonts(
  project: ProjectDocument,
): Promise<Pick<BuildInputs, 'fonts' | 'customFiles'>> {
  const key = createHash('sha1').update(JSON.stringify(project)).digest('hex');
  const projectDir = join(process.cwd(), 'node_modules/.cache/simulator/fonts', key);
  const convert = convertFonts({ folders, processes: childProcesses });
  const { fonts, errors } = await convert({ project, projectDir, isDryRun: false });
  if (errors.length > 0) throw new Error(errors.join('\n'));
  return { fonts, customFiles: await listGeneratedFontFiles(projectDir) };
}
