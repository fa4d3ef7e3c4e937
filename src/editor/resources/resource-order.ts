import { isFound } from '../../base/search.ts';
import type { ResourceFile } from '../../bridge/image-operations.ts';

export type SortColumn = 'name' | 'size' | 'used';

export interface ResourceSort {
  readonly column: SortColumn;
  readonly direction: 'asc' | 'desc';
}

/** What a click on the head of a column leads to: first upwards, then downwards, then not sorted. */
export function nextSort(
  present: ResourceSort | undefined,
  column: SortColumn,
): ResourceSort | undefined {
  if (present?.column !== column) return { column, direction: 'asc' };
  return present.direction === 'asc' ? { column, direction: 'desc' } : undefined;
}

export interface FileOrder {
  readonly filter: string;
  readonly sort?: ResourceSort;
  /** As the table shows it. */
  readonly nameOf: (file: ResourceFile) => string;
  readonly isUsed: (file: ResourceFile) => boolean;
}

/**
 * The files that a table shows, in their order. Without a sort the newest stand first, as the host
 * lists them.
 */
export function shownFiles(
  files: readonly ResourceFile[],
  { filter, sort, nameOf, isUsed }: FileOrder,
): readonly ResourceFile[] {
  const found = files.filter((file) => isFound(filter, [file.relativePath, nameOf(file)]));
  if (!sort) return found;
  const compare: Record<SortColumn, (a: ResourceFile, b: ResourceFile) => number> = {
    name: (a, b) => byName.compare(nameOf(a), nameOf(b)),
    size: (a, b) => a.sizeBytes - b.sizeBytes,
    used: (a, b) => Number(isUsed(a)) - Number(isUsed(b)),
  };
  const sorted = found.toSorted(compare[sort.column]);
  return sort.direction === 'asc' ? sorted : sorted.reverse();
}

/** "img2" stands before "img10". */
export const byName = new Intl.Collator(undefined, { numeric: true, sensitivity: 'base' });
