import { readdirSync } from 'node:fs';

/** All files and folders below a folder, sorted, with the slashes of Linux. */
export function namesBelow(folder: string): readonly string[] {
  const names = readdirSync(folder, { recursive: true, encoding: 'utf8' });
  return names.map((name) => name.replaceAll('\\', '/')).sort();
}
