import type { GeneratedFile } from '../../bridge/codegen-operations.ts';

/** One line of the file tree. A folder has no file. */
export interface CodeTreeRow {
  readonly path: string;
  readonly name: string;
  readonly depth: number;
  readonly file?: GeneratedFile;
}

const names = new Intl.Collator(undefined, { numeric: true });

/** Folders come before files, and both by their names. Closed folders hide what is in them. */
export function codeTreeRows(
  files: readonly GeneratedFile[],
  closed: ReadonlySet<string> = new Set(),
): readonly CodeTreeRow[] {
  const rows: CodeTreeRow[] = [];
  let folders: readonly string[] = [];
  const sorted = files
    .map((file) => ({ file, steps: file.relativePath.split('/').filter(Boolean) }))
    .toSorted((a, b) => comparePaths(a.steps, b.steps));
  for (const { file, steps } of sorted) {
    const above = steps.slice(0, -1);
    const known = above.findIndex((name, index) => name !== folders[index]);
    folders = above;
    const paths = above.map((_name, index) => steps.slice(0, index + 1).join('/'));
    const hidden = paths.findIndex((path) => closed.has(path));
    const isHidden = (depth: number) => hidden >= 0 && depth > hidden;
    paths.forEach((path, depth) => {
      if (known < 0 || depth < known || isHidden(depth)) return;
      rows.push({ path, name: above[depth] ?? '', depth });
    });
    const depth = above.length;
    if (!isHidden(depth)) {
      rows.push({ path: file.relativePath, name: steps.at(-1) ?? '', depth, file });
    }
  }
  return rows;
}

function comparePaths(a: readonly string[], b: readonly string[]): number {
  const level = a.findIndex((name, index) => name !== b[index]);
  const isFolder = (steps: readonly string[]) => Number(level < steps.length - 1);
  return isFolder(b) - isFolder(a) || names.compare(a[level] ?? '', b[level] ?? '');
}

export function codeFolders(files: readonly GeneratedFile[]): readonly string[] {
  return codeTreeRows(files).flatMap(({ path, file }) => (file ? [] : path));
}

export interface CodeHits {
  readonly file: GeneratedFile;
  readonly lines: readonly CodeHit[];
}

export interface CodeHit {
  /** Counted from 0. */
  readonly index: number;
  readonly text: string;
}

const maxSearchedLength = 2 * 1024 * 1024;
const maxHits = 200;

/** The lines that contain a text, in the order of the tree, whatever the case of their letters. */
export function searchCodeFiles(
  files: readonly GeneratedFile[],
  query: string,
): readonly CodeHits[] {
  const wanted = query.toLowerCase();
  const found: CodeHits[] = [];
  let left = maxHits;
  for (const { file } of codeTreeRows(files)) {
    if (!file || file.content.length > maxSearchedLength) continue;
    if (left === 0) break;
    // Most files don't have it, and are not cut into lines.
    if (!file.content.toLowerCase().includes(wanted)) continue;
    const lines = file.content
      .split(/\r?\n/)
      .map((text, index) => ({ index, text }))
      .filter(({ text }) => text.toLowerCase().includes(wanted))
      .slice(0, left);
    if (lines.length > 0) found.push({ file, lines });
    left -= lines.length;
  }
  return found;
}
