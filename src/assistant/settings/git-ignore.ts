import type { WrittenClientConfig } from '../../bridge/mcp-operations.ts';
import { readTextIfThere } from '../../platform/files/read-text-if-there.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';
import { findBelow } from '../../platform/files/resolve-inside.ts';

export const workspaceConfigName = '.mcp.json';

/** Keeps the file with the token out of a repository that ignores files at all. */
export async function ensureGitignoreEntry(
  folder: string,
): Promise<NonNullable<WrittenClientConfig['gitignore']>> {
  // Git reads none that is a link.
  const file = findBelow(folder, '.gitignore');
  const text = file && (await readTextIfThere(file));
  if (file === undefined || text === undefined) return 'no-gitignore';
  if (text.split(/\r?\n/).some((line) => /^\/?\.mcp\.json\s*$/.test(line))) return 'present';
  const lineBreak = text.includes('\r\n') ? '\r\n' : '\n';
  const before = text === '' || text.endsWith('\n') ? '' : lineBreak;
  await replaceFile(file, `${text}${before}${workspaceConfigName}${lineBreak}`);
  return 'added';
}
