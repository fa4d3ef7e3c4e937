/*
 * Decides whether a path that a client names may be imported. validateImportSource goes from cheap
 * checks to costly ones: the text of the path, the file name and its extension, the entry on disk,
 * and last the first bytes of the content. Each stage throws a refusal, so the next one can rely
 * on what came before. What differs between images and fonts lies in the two ImportKind objects,
 * and the signatures table is shared by both.
 */
import { lstat, open } from 'node:fs/promises';
import { basename, isAbsolute, normalize } from 'node:path';
import { McpToolException } from '../../bridge/tool-exception.ts';
import { climbsUp } from '../../model/resources/climbs-up.ts';
import { fontExtensions, imageExtensions } from '../../model/resources/import-extensions.ts';
import { isDeviceName } from '../../platform/files/windows-names.ts';
import { fileExtensionOf } from '../../resources/folders/resource-paths.ts';
import { refusal } from '../calls/tool-result.ts';
import { fontImportMaxBytes, imageImportMaxBytes } from '../catalogue/tools/assets.ts';
import { isNetworkPath, isWindows } from './local-path.ts';

export interface ImportKind {
  readonly label: 'image' | 'font';
  readonly extensions: readonly string[];
  readonly maxBytes: number;
  /**
   * Shown in the refusal of a relative path, hence written for the system that the program runs
   * on.
   */
  readonly example: string;
  readonly tooLargeHint?: string;
}

export const imageFiles: ImportKind = {
  label: 'image',
  extensions: imageExtensions,
  maxBytes: imageImportMaxBytes,
  example: isWindows ? 'D:/pics/logo.png' : '/home/me/pics/logo.png',
  tooLargeHint: 'Ask the user for a smaller image; embedded screens rarely need more.',
};

export const fontFiles: ImportKind = {
  label: 'font',
  extensions: fontExtensions,
  maxBytes: fontImportMaxBytes,
  example: isWindows ? 'D:/fonts/MyFont.ttf' : '/home/me/fonts/MyFont.ttf',
};

/**
 * What the checks found out, so that importers needn't work it out again. The path is normalized
 * and the extension has no dot.
 */
export interface ImportSource {
  readonly path: string;
  readonly fileName: string;
  readonly extension: string;
  readonly sizeBytes: number;
}

const invalid = (message: string, hint?: string) => refusal('invalid-argument', message, hint);

/** Refuses all but a plain file of its kind: clients name paths that others may have told them. */
export async function validateImportSource(
  sourcePath: string,
  kind: ImportKind,
): Promise<ImportSource> {
  const path = plainPath(sourcePath, kind);
  const fileName = basename(path);
  // Windows drops dots and spaces at the end of a name, so "logo.png." could mean another file
  // there than the one checked. The rule holds on every system.
  if (isDeviceName(fileName) || /[. ]$/.test(fileName)) {
    throw invalid('sourcePath is not a regular file name.');
  }
  const extension = fileExtensionOf(fileName);
  if (!kind.extensions.includes(extension)) {
    throw invalid(
      `"${fileName}" is not a supported ${kind.label} file.`,
      `Supported ${kind.label} formats: ${kind.extensions.join(', ')}.`,
    );
  }
  const sizeBytes = await checkFile(path, fileName, kind);
  const start = await readStart(path, fileName, kind.maxBytes);
  // An extension without an entry in signatures is refused too, so a new import format needs its
  // first bytes added there.
  if (!signatures[extension]?.some((signature) => start.startsWith(signature))) {
    throw invalid(
      `The content of "${fileName}" is not a real .${extension} ${kind.label}.`,
      'The file extension must match the actual file format.',
    );
  }
  return { path, fileName, extension, sizeBytes };
}

function plainPath(sourcePath: string, { example }: ImportKind): string {
  // Trimmed before the test, so a path of nothing but spaces counts as empty.
  const path = sourcePath.trim();
  if (path === '' || /[\u0000-\u001f]/.test(path)) {
    throw invalid('sourcePath is empty or contains control characters.');
  }
  // Has to come before the test for absolute paths, since "//server/share/a.png" counts as
  // absolute too.
  if (isNetworkPath(path)) {
    throw invalid(
      'Network paths and device paths are not accepted.',
      'Ask the user to copy the file to a local drive, or give the path of a local file.',
    );
  }
  if (!isAbsolute(path)) {
    throw invalid('sourcePath must be an absolute path.', `Use a full path such as "${example}".`);
  }
  // Has to look at the path before normalize does, which would resolve "D:/a/../b.png" to a path
  // without any "..".
  if (climbsUp(path)) {
    throw invalid('sourcePath must not contain ".." segments.');
  }
  // There it opens a second stream of a file. Elsewhere it is a letter like any other.
  if (isWindows && path.includes(':', 2)) {
    // The search starts at index 2 to pass over the drive's own colon at index 1: "D:/a.png" is
    // fine, "D:/a.png:x" is not.
    throw invalid('sourcePath must not contain ":" after the drive letter.');
  }
  return normalize(path);
}

async function checkFile(path: string, fileName: string, kind: ImportKind): Promise<number> {
  // lstat doesn't follow links, so a link shows up as itself; stat would describe its target. Any
  // failure, be it a missing file or a lack of rights, gives the same answer.
  const info = await lstat(path).catch(() => undefined);
  if (!info) {
    const message = `The file "${fileName}" does not exist or cannot be read.`;
    throw refusal('not-found', message, 'Check the path with the user.');
  }
  if (info.isSymbolicLink()) {
    throw invalid(`"${fileName}" is a link; only regular files are accepted.`);
  }
  if (!info.isFile()) throw invalid(`"${fileName}" is not a file.`);
  if (info.size === 0) throw invalid(`"${fileName}" is empty.`);
  // A file of exactly maxBytes still passes.
  if (info.size > kind.maxBytes) {
    const limit = kind.maxBytes / mebibyte;
    throw invalid(
      `"${fileName}" is ${(info.size / mebibyte).toFixed(1)} MB, more than the ${limit} MB limit for ${kind.label} files.`,
      kind.tooLargeHint,
    );
  }
  return info.size;
}

const mebibyte = 1024 * 1024;
/**
 * Must be at least as long as the longest signature, now the 8 characters of PNG, or that one
 * could never match.
 */
const startLength = 12;

/** The first bytes, each as one character. */
async function readStart(path: string, fileName: string, maxBytes: number): Promise<string> {
  // A failed open becomes undefined here and an error inside the try, so it ends in the same
  // refusal as a failed read.
  const file = await open(path).catch(() => undefined);
  try {
    if (!file) throw new Error('not readable');
    // The file may have grown or been replaced since lstat. The size and the bytes now come from
    // one open handle, and so from the same file.
    if ((await file.stat()).size > maxBytes) {
      throw invalid(`"${fileName}" changed while being checked.`);
    }
    // latin1 maps each byte to the character of the same code, so 0xff equals '\xff' in the
    // signatures; utf8 would mangle it. Cutting at bytesRead keeps the buffer's zeros out when the
    // file is shorter than 12 bytes.
    const { buffer, bytesRead } = await file.read(Buffer.alloc(startLength), 0, startLength, 0);
    return buffer.toString('latin1', 0, bytesRead);
  } catch (error) {
    // The refusal thrown above passes as it is. Other errors are replaced by a message that has
    // only the file name, not the full path.
    if (error instanceof McpToolException) throw error;
    throw refusal('internal', `The file "${fileName}" could not be read.`);
  } finally {
    await file?.close();
  }
}

const jpeg = ['\xff\xd8\xff'];
/**
 * Shared by ttf and otf, so either extension is accepted with any of these beginnings.
 */
const sfnt = ['\x00\x01\x00\x00', 'true', 'OTTO'];

/** How a file of each extension begins. */
const signatures: Readonly<Record<string, readonly string[]>> = {
  png: ['\x89PNG\r\n\x1a\n'],
  jpg: jpeg,
  jpeg,
  bmp: ['BM'],
  gif: ['GIF87a', 'GIF89a'],
  ttf: sfnt,
  otf: sfnt,
};
