import { statSync } from 'node:fs';
import { isAbsolute, join } from 'node:path';

/**
 * What to start for the name of a program. Windows would look into the working folder before the
 * search path, and a project that came from elsewhere may bring an `explorer.exe` of its own.
 */
export function programPath(name: string): string {
  if (process.platform !== 'win32' || /[/\\]/.test(name)) return name;
  const path = (process.env.PATH ?? '')
    .split(';')
    .filter(isAbsolute)
    .map((folder) => join(folder, name.includes('.') ? name : `${name}.exe`))
    .find((path) => statSync(path, { throwIfNoEntry: false })?.isFile());
  if (!path) throw new Error(`ENOENT: this program is not installed: ${name}`);
  return path;
}
