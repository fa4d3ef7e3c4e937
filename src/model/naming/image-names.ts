import { fileStemOf } from '../../base/file-name.ts';
import { sha1 } from '../../base/sha1.ts';

/** The C symbol of an image: "icons/Logo Big.png" gives img_logo_big. */
export function toImageSymbolName(path: string): string {
  const base = fileStemOf(path);
  const words = base
    .trim()
    .toLowerCase()
    .replace(/[^a-z0-9_]+/g, '_')
    .replace(/^_+|_+$/g, '');
  // Names in other scripts leave nothing to tell them apart by.
  const hash = /\P{ASCII}/u.test(base) ? `_${hashImageName(base)}` : '';
  const name = (words || 'image') + hash;
  return shortenSymbol(name.startsWith('img_') ? name : `img_${name}`);
}

// Files are named after symbols, with a few words around them, and no name has more than 255 bytes.
const longestSymbol = 180;

/** What is cut off still tells names apart. */
export function shortenSymbol(name: string): string {
  if (name.length <= longestSymbol) return name;
  const hash = `_${hashImageName(name)}`;
  return name.slice(0, longestSymbol - hash.length) + hash;
}

const hashImageName = (name: string) => sha1(name).slice(0, 8);

/**
 * Gives each path a name of its own, whose C symbol no other image has. Mostly that is the path with
 * its slashes turned into "_".
 */
export function assignImageNames(
  paths: Iterable<string>,
  symbolOf: (name: string) => string = toImageSymbolName,
): ReadonlyMap<string, string> {
  const names = new Map<string, string>();
  const taken = new Set<string>();
  const take = (path: string, name: string) => {
    const symbol = symbolOf(name);
    if (taken.has(symbol)) return false;
    taken.add(symbol);
    names.set(path, name);
    return true;
  };
  const waiting = [...new Set(paths)].sort().filter((path) => !take(path, flattenImagePath(path)));
  for (const path of waiting) {
    let number = 1;
    while (!take(path, numberedName(flattenImagePath(path), number))) number++;
  }
  return names;
}

export const flattenImagePath = (path: string): string => path.replace(/[\\/]+/g, '_');

/** "logo.png" becomes logo_png.png, logo_png_2.png and so on. */
function numberedName(name: string, number: number): string {
  const [, stem = name, extension] = /^(.*)\.([^.]+)$/s.exec(name) ?? [];
  if (extension === undefined) return `${stem}_${number}`;
  const suffix = number === 1 ? '' : `_${number}`;
  return `${stem}_${extension.toLowerCase()}${suffix}.${extension}`;
}
