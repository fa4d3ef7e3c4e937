import type { FileDiffEntry, UpdatedFile } from '../../../bridge/codegen-operations.ts';
import type { FileChange } from './file-changes.ts';

const maxFileLength = 300_000;
const maxTotalLength = 3_000_000;

/** The changes as the page shows them, without the texts that are too long to send. */
export function buildDiffPayload(changes: readonly FileChange[]): readonly FileDiffEntry[] {
  let budget = maxTotalLength;
  return changes
    .toSorted((a, b) => a.relativePath.localeCompare(b.relativePath))
    .map((change) => {
      const { relativePath } = change;
      const status = statusOf(change);
      const oldContent = change.old?.toString() ?? '';
      const newContent = change.content ?? '';
      const length = oldContent.length + newContent.length;
      if (Math.max(oldContent.length, newContent.length) > maxFileLength || length > budget) {
        return { relativePath, status, oldContent: '', newContent: '', omitted: true };
      }
      budget -= length;
      return { relativePath, status, oldContent, newContent };
    });
}

export function statusOf({ old, content }: FileChange): FileDiffEntry['status'] {
  if (!old) return 'created';
  return content === undefined ? 'removed' : 'updated';
}

/**
 * How many lines a change adds and removes. Where they stand plays no part. Their ends do, other
 * than in what the editor compares.
 */
export function countLineChanges({ relativePath, old, content = '' }: FileChange): UpdatedFile {
  const oldCounts = new Map<string, number>();
  const oldLines = String(old ?? '').split('\n');
  for (const line of oldLines) oldCounts.set(line, (oldCounts.get(line) ?? 0) + 1);

  const newLines = content.split('\n');
  const kept = newLines.filter((line) => {
    const count = oldCounts.get(line) ?? 0;
    oldCounts.set(line, count - 1);
    return count > 0;
  }).length;
  return {
    relativePath,
    linesAdded: newLines.length - kept,
    linesRemoved: oldLines.length - kept,
  };
}
