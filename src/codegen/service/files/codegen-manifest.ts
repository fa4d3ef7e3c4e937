import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { resolveInside } from '../../../platform/files/resolve-inside.ts';
import { withLineFeeds } from './file-changes.ts';

/** How the last generation left its files: what `textDigest` gives of them, by path. */
export type CodegenManifest = Readonly<Record<string, string>>;

/**
 * What the last generation has written. Absent before the first one, and in a copy of the project
 * without its .kz54 folder.
 */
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
  const codeDigests = files.map(({ relativePath, content }) => [
    relativePath,
    textDigest(Buffer.from(content)),
  ]);
  writeManifest(projectDir, () => ({
    ...Object.fromEntries(codeDigests),
    ...digestsOnDisk(projectDir, fontPaths),
  }));
}

/** Adds fonts that were converted since the last generation, if there was one. */
export function addToCodegenManifest(projectDir: string, fontPaths: readonly string[]): void {
  const manifest = readCodegenManifest(projectDir);
  if (!manifest || fontPaths.length === 0) return;
  writeManifest(projectDir, () => ({ ...manifest, ...digestsOnDisk(projectDir, fontPaths) }));
}

function writeManifest(projectDir: string, makeManifest: () => CodegenManifest): void {
  try {
    const path = manifestPath(projectDir);
    const text = JSON.stringify({ version: 1, files: makeManifest() }, null, 2);
    if (existsSync(path) && readFileSync(path, 'utf8') === text) return;
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, text);
  } catch {
    // The code itself is written.
  }
}

const digestsOnDisk = (projectDir: string, paths: readonly string[]): CodegenManifest =>
  Object.fromEntries(paths.map((path) => [path, textDigest(readFileSync(join(projectDir, path)))]));

/** Whether a file is as the last generation left it. Older manifests hold the SHA-1 of its bytes. */
export function isAsGenerated(
  manifest: CodegenManifest | undefined,
  relativePath: string,
  text: Buffer,
): boolean {
  const digest = manifest?.[relativePath];
  return digest === textDigest(text) || digest === createHash('sha1').update(text).digest('hex');
}

/** A SHA-1 that is the same whatever the ends of the lines. */
const textDigest = (text: Buffer): string =>
  createHash('sha1').update(withLineFeeds(text), 'latin1').digest('hex');

const manifestPath = (projectDir: string) =>
  resolveInside(projectDir, '.kz54/codegen-manifest.json');
