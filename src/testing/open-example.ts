/*
 * Copies an example to a temporary folder, reads its project there and converts what its code
 * needs. The result of openExample goes into convertedProject, which returns the inputs of a build
 * beside the rest of the image conversion. The path to the examples is relative, so tests must run
 * from the folder that holds them.
 */
import { cpSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { BuildInputs } from '../codegen/core/build-context.ts';
import { listFiles } from '../codegen/service/files/list-files.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { convertedFonts } from './converted-fonts.ts';
import { convertedImages } from './converted-images.ts';
import { aTempFolder } from './temp-folder.ts';

/** The projects that ship with the application. */
export const exampleIds = readdirSync('examples', { withFileTypes: true })
  .filter((entry) => entry.isDirectory())
  .map(({ name }) => name);

/** An example in a folder of its own. */
export function openExample(id: string) {
  const projectDir = aTempFolder();
  cpSync(join('examples', id), projectDir, { recursive: true });
  // The project file is named after its folder: the id clock stands for clock.kzlvgl.
  const json: unknown = JSON.parse(readFileSync(join(projectDir, `${id}.kzlvgl`), 'utf8'));
  return { projectDir, project: json as ProjectDocument };
}

/** What the code of a project needs besides: its fonts, its images and the user's functions. */
export async function convertedProject({ projectDir, project }: ReturnType<typeof openExample>) {
  const { fonts, customFiles = [] } = await convertedFonts(project, projectDir);
  // The inputs are split off here, because they are merged with others before they are returned.
  const { inputs: imageInputs, ...images } = await convertedImages(project, projectDir);
  const ownFiles = (await listFiles(projectDir, 'custom')).map((relativePath) => ({
    relativePath,
    content: readFileSync(join(projectDir, relativePath), 'utf8'),
  }));
  // Custom files come from the images, the fonts and the user's folder. The joined list follows
  // the spread, which would otherwise leave those of the images alone.
  const inputs: Partial<BuildInputs> = {
    ...imageInputs,
    fonts,
    customFiles: [...(imageInputs?.customFiles ?? []), ...customFiles, ...ownFiles],
  };
  return { ...images, inputs };
}
