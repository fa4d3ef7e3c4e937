import { realpath } from 'node:fs/promises';
import { join } from 'node:path';
import { McpToolException } from '../../bridge/tool-exception.ts';
import { sameFileKey } from '../../platform/files/same-file.ts';
import { refusal } from '../calls/tool-result.ts';

/** What a client may know of a failure: the message of the system would name the user's folders. */
export function diskRefusal(error: unknown, message: string): McpToolException {
  if (error instanceof McpToolException) return error;
  const reason = (error as NodeJS.ErrnoException).code ?? 'unknown';
  return refusal('internal', message, undefined, { reason });
}

/** The names in a path below the project folder. Refuses one that could lead anywhere else. */
export function splitProjectPath(path: string, hint: string): readonly string[] {
  const refuse = (reason: string) => refusal('invalid-argument', reason, hint);
  if (path.includes('\0')) throw refuse('The path contains an invalid character.');
  const plain = path.trim().replaceAll('\\', '/');
  if (/^(\/|[A-Za-z]:)/.test(plain)) {
    throw refuse('Absolute paths are not allowed; use a path relative to the project folder.');
  }
  if (plain.includes(':')) throw refuse('The path contains an invalid character ":".');
  const segments = plain.split('/').filter((segment) => segment !== '' && segment !== '.');
  for (const segment of segments) {
    if (segment === '..') throw refuse('Paths with ".." are not allowed.');
    if (/[. ]$/.test(segment)) {
      throw refuse('Path segments must not end with a dot or a space.');
    }
    if (/[<>|?*"]/.test(segment)) throw refuse('The path contains an invalid character.');
  }
  return segments;
}

/** The project folder as it really lies on the disk. */
export async function realProjectDir(projectDir: string): Promise<string> {
  try {
    return await realpath(projectDir);
  } catch {
    const message = 'The project folder could not be found on disk.';
    throw refusal('precondition-failed', message, 'Ask the user to save the project, then retry.');
  }
}

/** Whether a folder below the project is one of its own, not a link to another place. */
export const isOwnFolder = (realProject: string, folder: string, realFolder: string): boolean =>
  sameFileKey(realFolder) === sameFileKey(join(realProject, folder));
