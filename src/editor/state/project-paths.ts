/** The folder of a project file, as the host expects it. */
export function projectDirOf(projectFilePath: string): string {
  const folder = projectFilePath.replaceAll('\\', '/').replace(/\/[^/]*$/, '');
  // "C:" alone is the folder that a program is in on that drive.
  return /^(\w:)?$/.test(folder) ? `${folder}/` : folder;
}

export function projectNameFromPath(projectFilePath: string): string {
  return projectFilePath.replace(/^.*[/\\]/, '').replace(/\.kzlvgl$/i, '');
}
