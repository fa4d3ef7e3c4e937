import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';

const imageTypes: Readonly<Record<string, string>> = {
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.bmp': 'image/bmp',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.svg': 'image/svg+xml',
};

/** The whole file as a data URL; null when it can't be read. */
export async function imageDataUrl(path: string): Promise<string | null> {
  const type = imageTypes[extname(path).toLowerCase()] ?? 'application/octet-stream';
  const content = await readFile(path, 'base64').catch(() => undefined);
  return content === undefined ? null : `data:${type};base64,${content}`;
}
