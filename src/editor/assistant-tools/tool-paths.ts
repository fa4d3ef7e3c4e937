import { hasNonAsciiChars } from '../../model/project/has-non-ascii-chars.ts';
import { invalidArgument } from './tool-failure.ts';

/** The host runs on the same machine. */
const onWindows = () => /^win/i.test(navigator.platform);

/** What a folder looks like here, for hints. */
export const exampleFolder = () => (onWindows() ? 'D:/work' : '/home/me/work');

/** Clients name paths that others may have told them. */
export function checkToolPath(path: string, hint: string): void {
  const isWindows = onWindows();
  const isLocal = isWindows ? /^[A-Za-z]:[/\\]/.test(path) : /^\/(?!\/)/.test(path);
  if (!isLocal) {
    const start = isWindows ? 'a drive letter' : '"/"';
    throw invalidArgument(
      `The path must be an absolute local path starting with ${start}, not a relative or network path.`,
      hint,
    );
  }
  // On Windows a colon opens a second stream of the file.
  if (path.includes('\0') || (isWindows && path.includes(':', 2))) {
    throw invalidArgument('The path contains characters that are not allowed.');
  }
  if (path.split(/[/\\]+/).includes('..')) {
    throw invalidArgument(
      'The path must not contain ".." segments.',
      'Pass the full path without "..".',
    );
  }
  if (hasNonAsciiChars(path)) {
    throw invalidArgument(
      'The path contains non-ASCII characters (for example Chinese), which the build tools cannot handle.',
      'Use a folder whose full path uses only ASCII characters.',
    );
  }
}
