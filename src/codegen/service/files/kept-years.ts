import { closeSync, openSync, readFileSync, readSync } from 'node:fs';
import { join } from 'node:path';
import { mapSame } from '../../../base/lists.ts';
import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { isPlainFile } from '../../../platform/files/is-plain-file.ts';
import { copyrightYear } from '../../core/templates/file-header.ts';
import { isSameText } from './file-changes.ts';

/** Files that would differ from those on the disk in nothing but the year of their copyright keep it. */
export function withKeptYears(
  files: readonly GeneratedFile[],
  root: string,
): readonly GeneratedFile[] {
  return mapSame(files, (file) => {
    const year = copyrightYear.exec(file.content)?.[0];
    const path = join(root, file.relativePath);
    const oldYear = year && copyrightYear.exec(startOfFile(path))?.[0];
    if (!oldYear || oldYear === year) return file;
    const content = file.content.replace(copyrightYear, oldYear);
    return isSameText(readFileSync(path), Buffer.from(content)) ? { ...file, content } : file;
  });
}

/** Images have megabytes, and the comment stands at the top. */
function startOfFile(path: string): string {
  if (!isPlainFile(path)) return '';
  const start = Buffer.alloc(512);
  let file: number | undefined;
  try {
    file = openSync(path, 'r');
    return start.toString('utf8', 0, readSync(file, start));
  } catch {
    return '';
  } finally {
    if (file !== undefined) closeSync(file);
  }
}
