import { createHash } from 'node:crypto';
import { readFile, stat } from 'node:fs/promises';
import { shownAxes } from './sfnt/shown-axes.ts';

/** Stands for the letters of a font file. Many fonts of a project are made from one file. */
export async function fontDigest(path: string): Promise<string> {
  const { mtimeMs, size } = await stat(path);
  const stamp = `${mtimeMs}|${size}`;
  const known = digests.get(path);
  if (known?.stamp === stamp) return known.digest;
  const bytes = await readFile(path);
  const axes = shownAxes(bytes);
  const digest = createHash('sha1')
    .update(bytes)
    .update(axes ? JSON.stringify(axes) : '')
    .digest('hex');
  digests.set(path, { stamp, digest });
  return digest;
}

const digests = new Map<string, { readonly stamp: string; readonly digest: string }>();
