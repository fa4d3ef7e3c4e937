import { lstatSync } from 'node:fs';
import { join } from 'node:path';

/** What the user is offered as the name of the archive. */
export const sanitizeZipFileName = (name: string): string =>
  withEnd(sanitize(name) || 'project', '.zip');

export const sanitizePropertiesFileName = (name: string): string =>
  withEnd(sanitize(name) || 'project-properties', '.json');

/** Windows drops dots and blanks at the end of a folder's name. */
export const sanitizeFolderName = (name: string): string =>
  sanitize(name).replace(/[. ]+$/, '') || 'project';

const sanitize = (name: string): string => name.replace(/[<>:/\\|?*"\0-\x1f]/g, '_').trim();

/** The extension may be there already, in any letter case. */
export const withEnd = (name: string, extension: string): string =>
  name.toLowerCase().endsWith(extension) ? name : name + extension;

/** A folder that isn't there yet. */
export function uniqueFolderPath(parent: string, name: string): string {
  for (let count = 0; ; count++) {
    const path = join(parent, count === 0 ? name : `${name}_${count}`);
    if (!lstatSync(path, { throwIfNoEntry: false })) return path;
  }
}
