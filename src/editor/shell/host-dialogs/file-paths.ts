import type { FileFilter } from '../../../bridge/dialog-questions.ts';

// The host's paths, in the form of the machine it runs on.

export function joinPath(folder: string, name: string): string {
  const separator = folder.includes('\\') ? '\\' : '/';
  return folder.endsWith(separator) ? folder + name : folder + separator + name;
}

/** What was typed may be a whole path. */
export function resolvePath(folder: string, typed: string): string {
  const path = withoutQuotes(typed);
  return /^([/\\]|\w:)/.test(path) ? path : joinPath(folder, path);
}

/** The Explorer copies paths with quotes around them. */
const withoutQuotes = (path: string): string => path.trim().replace(/^"(.*)"$/, '$1');

/** The folder, as it was written, and the rest. A bare name has no folder. */
export function splitPath(path: string): { readonly folder: string; readonly name: string } {
  const [, folder = '', name = ''] = /^(.*[/\\])?(.*)$/.exec(path) ?? [];
  return { folder, name };
}

/** The file name that a typed one stands for: the extension can be left out. */
export function withExtension(name: string, filter: FileFilter | undefined): string {
  const [extension] = filter?.extensions ?? [];
  return !filter || !extension || matchesFilter(name, filter) ? name : `${name}.${extension}`;
}

export function matchesFilter(name: string, { extensions }: FileFilter): boolean {
  const lowerCase = name.toLowerCase();
  return extensions.some((ext) => ext === '*' || lowerCase.endsWith(`.${ext.toLowerCase()}`));
}

export function filterLabel({ name, extensions }: FileFilter): string {
  return `${name} (${extensions.map((extension) => `*.${extension}`).join(', ')})`;
}

/** Windows takes names in other letters for the same. */
export const isSameName = (a: string, b: string): boolean => a.toLowerCase() === b.toLowerCase();
