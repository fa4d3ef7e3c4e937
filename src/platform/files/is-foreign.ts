import { lstat } from 'node:fs/promises';

/**
 * Whether somebody else on this machine made a file or a folder. What lies in his folder he can
 * exchange for a link while it is deleted, and then files go that the link leads to.
 */
export async function isForeign(path: string): Promise<boolean> {
  const info = await lstat(path).catch(() => undefined);
  // On Windows everything has the same number, and each user has a temporary folder of his own.
  return info !== undefined && info.uid !== (process.getuid?.() ?? info.uid);
}
