import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { isSameText } from './file-changes.ts';

/** How the last generation left its files: their SHA-1, by path. */
export type CodegenManifest = Readonly<Record<string, string>>;

/** Absent before the first generation, and in a copy of the project without its .kz54 folder. */
export function readCodegenManifest(projectDir: string): CodegenManifest | undefined {
  try {
    const text = readFileSync(manifestPath(projectDir), 'utf8');
    const { version, files } = JSON.parse(text) as { version: unknown; files: unknown };
    const isKnown = version === 1 && typeof files === 'object' && files !== null;
    return isKnown ? (files as CodegenManifest) : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Remembers the code as it was made, and converted fonts as they lie in the project. Without a new
 * manifest the next generation backs up more than it has to.
 */
export function writeCodegenManifest(
  projectDir: string,
  files: readonly GeneratedFile[],
  fontPaths: readonly string[],
): void {
  const path = manifestPath(projectDir);
  try {
    const hashes = files.map((file) => [file.relativePath, sha1Hex(asItLies(projectDir, file))]);
    for (const font of fontPaths) {
      hashes.push([font, sha1Hex(readFileSync(join(projectDir, font)))]);
    }
    const text = JSON.stringify({ version: 1, files: Object.fromEntries(hashes) }, null, 2);
    if (existsSync(path) && readFileSync(path, 'utf8') === text) return;
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, text);
  } catch {
    // The code itself is written.
  }
}

/** Else other line ends would count as an edit by hand once the file is replaced. */
function asItLies(projectDir: string, { relativePath, content }: GeneratedFile): Buffer {
  const made = Buffer.from(content);
  const path = join(projectDir, relativePath);
  const present = existsSync(path) ? readFileSync(path) : made;
  return isSameText(present, made) ? present : made;
}

export function sha1Hex(content: string | Uint8Array): string {
  return createHash('sha1').update(content).digest('hex');
}

const manifestPath = (projectDir: string) => join(projectDir, '.kz54', 'codegen-manifest.json');
