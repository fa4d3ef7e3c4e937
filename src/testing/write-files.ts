import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

/** By their path in a folder. */
export type FileContents = Readonly<Record<string, string | Uint8Array>>;

/** What the files need above them is made. */
export function writeFiles(folder: string, files: FileContents): void {
  for (const [path, content] of Object.entries(files)) {
    mkdirSync(dirname(join(folder, path)), { recursive: true });
    writeFileSync(join(folder, path), content);
  }
}

/** What stays as it is isn't compiled again. */
export function writeChangedFiles(folder: string, files: FileContents): void {
  const changed = Object.entries(files).filter(([path, content]) => {
    const file = join(folder, path);
    return !existsSync(file) || !readFileSync(file).equals(Buffer.from(content));
  });
  writeFiles(folder, Object.fromEntries(changed));
}
