import { fileNameOf } from '../../base/file-name.ts';

/** The folder of a project file, as the host expects it. */
export function projectDirOf(projectFilePath: string): string {
  // Where paths begin with "/", a folder may have a backslash in its name.
  const path = projectFilePath.startsWith('/')
    ? projectFilePath
    : projectFilePath.replaceAll('\\', '/');
  const folder = path.replace(/\/[^/]*$/, '');
  // "C:" alone is the folder that a program is in on that drive.
  return /^(\w:)?$/.test(folder) ? `${folder}/` : folder;
}

export function projectNameFromPath(projectFilePath: string): string {
  return fileNameOf(projectFilePath).replace(/\.kzlvgl$/i, '');
}

/** A project that was saved as another file keeps its name. The file then tells it apart. */
export function projectTitle(name: string, projectFilePath: string): string {
  const fileName = projectNameFromPath(projectFilePath);
  return fileName.toLowerCase() === name.toLowerCase() ? name : `${name} (${fileName})`;
}
