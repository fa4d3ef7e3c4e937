import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { escapeCComment } from '../c/c-text.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { textFile } from '../templates/generated-files.ts';
import guiAppC from './gui_app.c.hbs?raw';
import guiAppH from './gui_app.h.hbs?raw';

/** What the user wrote under custom/, with a start for the two files that have to be there. */
export const customFiles: FileMaker = ({ project, customFiles: written }) => {
  const start = buildGuiAppFiles(project.projectInfo.name, { isUserCodeNoted: true });
  const names = start.map(({ relativePath }) => relativePath);
  return [
    ...start.map(
      (file) => written.find(({ relativePath }) => relativePath === file.relativePath) ?? file,
    ),
    ...written.filter(({ relativePath }) => !names.includes(relativePath)),
  ];
};

export function buildGuiAppFiles(
  projectName: string,
  { isUserCodeNoted = false } = {},
): GeneratedFile[] {
  const context = { isUserCodeNoted, projectName: escapeCComment(projectName) };
  return [
    textFile('custom/gui_app.h', guiAppH, context),
    textFile('custom/gui_app.c', guiAppC, context),
  ];
}
