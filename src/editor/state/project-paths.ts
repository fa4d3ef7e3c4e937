/** The folder of a project file, as the host expects it. */
export function projectDirOf(projectFilePath: string): string {
  return projectFilePath.replaceAll('\\', '/').replace(/\/[^/]*$/, '');
}

export function projectNameFromPath(projectFilePath: string): string {
  return projectFilePath.replace(/^.*[/\\]/, '').replace(/\.kzlvgl$/i, '');
}
