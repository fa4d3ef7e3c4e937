import { createHash } from 'node:crypto';
import { readFile, stat } from 'node:fs/promises';

/** The SHA-1 of a font file. Many fonts of a project are made from one file. */
export async function fontDigest(path: string): Promise<string> {
  const { mtimeMs, size } = await stat(path);
  const stamp = `${mtimeMs}|${size}`;
  const known = digests.get(path);
  if (known?.stamp === stamp) return known.digest;
  const digest = createHash('sha1')
    .update(await readFile(path))
    .digest('hex');
  digests.set(path, { stamp, digest });
  return digest;
}

const digests = new Map<string, { readonly stamp: string; readonly digest: string }>();
