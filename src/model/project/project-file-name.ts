/**
 * Tells a project file by its path's ending, whatever its letter case.
 */
export const projectFileExtension = '.kzlvgl';

export const isProjectFilePath = (path: string): boolean =>
  path.toLowerCase().endsWith(projectFileExtension);
