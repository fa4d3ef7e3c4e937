// Paths on storage media. LVGL's begin with a drive letter: "0:/image/logo.bin".

/** A path without drive letter and doubled slashes. Nothing for a path that names no file. */
export function normalizeStoragePath(path: string): string | undefined {
  if (hasTrailingSlash(path)) return undefined;
  const segments = path
    .replace(/^[A-Za-z0-9]:/, '')
    .split(/[\\/]/)
    .filter((segment) => segment !== '');
  const isFile = segments.length > 0 && !segments.some((name) => name === '.' || name === '..');
  return isFile ? segments.join('/') : undefined;
}

/** Whether a typed path can be stored. */
export function isValidStoragePath(path: string): boolean {
  return path.length <= 200 && !/\p{Cc}/u.test(path) && normalizeStoragePath(path) !== undefined;
}

const hasTrailingSlash = (path: string): boolean => /[\\/]\s*$/.test(path);

/** "image/logo.png" and "fit_10x20" give "image/logo_fit_10x20.png". */
export function appendPathSuffix(path: string, suffix: string): string {
  return path.replace(/(\.[^.\\/]*)?$/, `_${suffix}$1`);
}

/** Where a font lies that stays a file, also one that ships with the tool ("preset:..."). */
export function defaultFontFilePath(fontFile: string): string {
  return `fonts/${fontFile.split(/[\\/:]/).at(-1)}`;
}
