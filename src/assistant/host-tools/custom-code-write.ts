/*
 * Creates, overwrites, edits by line range or deletes one text file under custom/ for a client.
 * The checks run from cheap to costly: the arguments by themselves, the path, whether the file
 * exists, and the page's list of unsaved edits. Then, under a lock for that file, the content hash
 * is compared and the new bytes are built in memory before the disk is touched. Except for a
 * create, the client has to pass the hash of the content it has read, so a change made in between
 * stops the write.
 */
import { readFile, rm } from 'node:fs/promises';
import { dirname } from 'node:path';
import { makeFolderInside } from '../../platform/files/change-inside.ts';
import { withFileLock } from '../../platform/files/file-lock.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';
import { refusal, type ToolResult } from '../calls/tool-result.ts';
import type { ArgsOf } from '../catalogue/catalogue.ts';
import { customCodeMaxFileBytes, customCodeMaxWriteBytes } from '../catalogue/tools/code-files.ts';
import { computeContentHash } from './content-hash.ts';
import { infoOf, resolveCustomWritePath, type WriteTarget } from './custom-write-path.ts';
import type { HostToolContext } from './host-tool-handlers.ts';
import { diskRefusal } from './project-paths.ts';
import { lineBreakOf, replaceLines, splitLines, withLineBreaks } from './replace-lines.ts';

type WriteArgs = ArgsOf<'custom_code_write'>;

/** The generated code includes them. */
const protectedFiles = ['custom/gui_app.c', 'custom/gui_app.h'];

/**
 * Both helpers build the refusal and leave the throwing to the caller. This one is for calls that
 * have to be changed; notNow is for calls that may succeed once the project or the file is in
 * another state.
 */
const invalid = (message: string, hint?: string) => refusal('invalid-argument', message, hint);
const notNow = (message: string, hint: string) => refusal('precondition-failed', message, hint);

export async function customCodeWrite(
  { getProjectDir, askPage }: Pick<HostToolContext, 'getProjectDir' | 'askPage'>,
  args: WriteArgs,
  signal: AbortSignal,
): Promise<ToolResult> {
  // Needs neither disk nor page, so a malformed call fails even when the project has no folder
  // yet.
  checkCombination(args);
  const projectDir = getProjectDir();
  if (!projectDir) {
    throw notNow(
      'The project has not been saved to disk yet, so it has no custom/ folder to write to.',
      'Ask the user to save the project once, then retry.',
    );
  }
  try {
    const target = await resolveCustomWritePath(projectDir, args.path);
    // The existence found here dates from before the page is asked and the lock is taken, so
    // change looks again before it creates a file.
    checkExistence(args, target);
    const unsaved = await askPage('custom_code_get_state', {});
    // Without knowledge of unsaved edits nothing is written; the page's own failure goes back to
    // the client.
    if (!unsaved.ok) return unsaved;
    checkUnsaved(unsaved.data, target.path);
    // Reading, comparing the hash and replacing have to stay together in this callback. Otherwise
    // two writes could both match the same old content, and the later one would wipe out the
    // earlier.
    return {
      ok: true,
      data: await withFileLock(target.file, () => change(projectDir, target, args, signal)),
    };
  } catch (error) {
    throw diskRefusal(error, 'Failed to write to the project folder.');
  }
}

/**
 * Compares with undefined, not for falsiness, so empty content counts as given: it is valid for an
 * overwrite and refused for a delete.
 */
function checkCombination({
  operation,
  content,
  startLine,
  endLine,
  expectedHash,
}: WriteArgs): void {
  const hasLines = startLine !== undefined || endLine !== undefined;
  if (operation === 'delete') {
    if (content !== undefined || hasLines) {
      throw invalid('content, startLine and endLine are not used by "delete".');
    }
  } else if (content === undefined) {
    throw invalid(`content is required for "${operation}".`);
  } else if (operation === 'replace_lines') {
    if (startLine === undefined || endLine === undefined) {
      throw invalid(
        'startLine and endLine are required for "replace_lines".',
        'Use endLine = startLine - 1 to insert before startLine.',
      );
    }
  } else if (hasLines) {
    throw invalid('startLine and endLine are only used by "replace_lines".');
  }
  // A create has no earlier content to compare, so it is the one operation without a hash.
  if (operation !== 'create' && expectedHash === undefined) {
    throw invalid(
      `expectedHash is required for "${operation}".`,
      'Call file_read on the file first and pass its contentHash as expectedHash.',
    );
  }
  if (operation === 'create' && expectedHash !== undefined) {
    throw invalid('expectedHash is not used by "create".');
  }
  // A zero byte marks a file as binary in decode, so text written with one could not be edited
  // again.
  if (content?.includes('\0')) {
    throw invalid('content contains a NUL character; binary content is not allowed.');
  }
  // Counts UTF-8 bytes of what was sent, before line breaks are converted. The size of the whole
  // resulting file has its own limit in change.
  if (Buffer.byteLength(content ?? '') > customCodeMaxWriteBytes) {
    throw invalid(
      `content is larger than ${customCodeMaxWriteBytes} bytes.`,
      'Split the change into several replace_lines calls or several files.',
    );
  }
}

function checkExistence({ operation }: WriteArgs, { path, exists }: WriteTarget): void {
  // The path keeps the client's spelling, so case is folded: custom/GUI_APP.c is protected too.
  // Overwriting these files stays possible.
  if (operation === 'delete' && protectedFiles.includes(path.toLowerCase())) {
    throw invalid(
      `${path} cannot be deleted: the generated code includes it and the project would no longer build.`,
      'Use overwrite or replace_lines to change it instead.',
    );
  }
  if (operation === 'create' && exists) throw alreadyExists(path);
  if (operation !== 'create' && !exists) {
    throw refusal(
      'not-found',
      `${path} does not exist.`,
      'Use operation "create" for a new file, or list custom/ with file_read.',
    );
  }
}

const alreadyExists = (path: string) =>
  notNow(
    `${path} already exists.`,
    'Read it with file_read and use overwrite or replace_lines with its contentHash.',
  );

function checkUnsaved(data: unknown, path: string): void {
  const files = (data as { readonly dirtyFiles?: unknown } | undefined)?.dirtyFiles;
  // A malformed answer stops the write. Reading it as "no unsaved edits" could let the write
  // collide with what the user is typing.
  if (!Array.isArray(files) || files.some((file) => typeof file !== 'string')) {
    throw refusal('internal', 'The app returned an invalid code editor state.');
  }
  // Two spellings may name the same file on a disk that ignores case. Where case matters, this
  // refuses a little more than needed.
  if (files.some((file: string) => file.toLowerCase() === path.toLowerCase())) {
    throw notNow(
      `The user has unsaved edits of ${path} in the code preview panel.`,
      'Ask the user to save or discard those edits first, then read the file again and retry.',
    );
  }
}

/**
 * Runs while the file's lock is held. Everything that can be refused is refused before the first
 * change to the disk.
 */
async function change(
  projectDir: string,
  { path, file, exists }: WriteTarget,
  args: WriteArgs,
  signal: AbortSignal,
) {
  const { operation, content = '', expectedHash } = args;
  // The hash is checked on the same bytes that are decoded and edited below, so no change can slip
  // in between those steps.
  const old = exists ? await readFile(file) : undefined;
  // An empty file still yields a buffer, which is truthy, so its hash is checked as well.
  if (old) checkHash(old, expectedHash, path);
  if (operation === 'delete') {
    // Last chance to cancel; the removal itself is not interrupted.
    signal.throwIfAborted();
    await rm(file);
    return { path, operation, deleted: true, previousHash: expectedHash };
  }
  const { mark, text, lineBreak } = old ? decode(old, path) : newText;
  const { startLine = 0, endLine = 0 } = args;
  const edited =
    operation === 'replace_lines'
      ? replaceLines(text, { startLine, endLine, content, lineBreak })
      : { text: withLineBreaks(content, lineBreak), replaced: undefined };
  // A string in place of a result is the reason why the lines could not be replaced.
  if (typeof edited === 'string') throw invalid(edited);
  const bytes = Buffer.from(mark + edited.text);
  // Measured on the final bytes, with the mark and the converted line breaks. A small edit can
  // therefore fail on a file that is already near the limit.
  if (bytes.length > customCodeMaxFileBytes) {
    throw invalid(
      `The file would be larger than ${customCodeMaxFileBytes} bytes.`,
      'Split the code over several files.',
    );
  }
  signal.throwIfAborted();
  if (!old) {
    // Somebody may have been quicker.
    if (await infoOf(file)) throw alreadyExists(path);
    // Comes after all the checks, so a refused create leaves no empty folders behind.
    await makeFolderInside(projectDir, dirname(file));
  }
  await replaceFile(file, bytes);
  return {
    path,
    operation,
    ...(!old && { created: true }),
    bytes: bytes.length,
    lines: splitLines(edited.text).length,
    contentHash: computeContentHash(bytes),
    ...(old && { previousHash: expectedHash }),
    ...(edited.replaced && reportReplaced(edited.replaced)),
    note: 'Written to disk. Not part of the editor undo history. Build with build_compile to check it.',
  };
}

/**
 * The current hash goes into the message and the details, but the hint asks for a new read: the
 * line numbers the client has in mind may have shifted.
 */
function checkHash(bytes: Uint8Array, expectedHash: string | undefined, path: string): void {
  const currentHash = computeContentHash(bytes);
  if (currentHash === expectedHash) return;
  throw refusal(
    'precondition-failed',
    `${path} changed since you read it (the current contentHash is ${currentHash}).`,
    'Read the file again with file_read, then redo the change on the current content.',
    { currentHash },
  );
}

/**
 * What a file that does not exist yet starts from. Its shape also serves as the return type of
 * decode.
 */
const newText = { mark: '', text: '', lineBreak: '\n' };
const byteOrderMark = '\uFEFF';

function decode(bytes: Uint8Array, path: string): typeof newText {
  if (bytes.includes(0)) {
    throw invalid(`${path} looks like a binary file and cannot be edited as text.`);
  }
  try {
    // With fatal, bad bytes throw instead of turning into replacement characters that would then
    // be written back. Despite its name, ignoreBOM keeps the mark in the result, where the next
    // line looks for it.
    const decoder = new TextDecoder('utf-8', { fatal: true, ignoreBOM: true });
    const decoded = decoder.decode(bytes);
    const mark = decoded.startsWith(byteOrderMark) ? byteOrderMark : '';
    const text = decoded.slice(mark.length);
    return { mark, text, lineBreak: lineBreakOf(text) };
  } catch {
    throw invalid(
      `${path} is not valid UTF-8 (for example GBK); editing it here would corrupt it.`,
      'Ask the user to convert the file to UTF-8, or create a new file instead.',
    );
  }
}

const maxReplacedLines = 40;
const maxReplacedChars = 20_000;

/** Tells the client what it has replaced, so that it can restore that. */
function reportReplaced(lines: readonly string[]) {
  let size = 0;
  // Finds the first line that no longer fits, adding up lengths on the way. Of 50 short lines,
  // index 40 is the cut: 40 are returned and 10 are counted as omitted. A single line of 25,000
  // characters is cut at index 0, so none is returned.
  const cut = lines.findIndex(
    (line, index) => index >= maxReplacedLines || (size += line.length) > maxReplacedChars,
  );
  const replacedLines = cut < 0 ? lines : lines.slice(0, cut);
  const replacedLinesOmitted = lines.length - replacedLines.length;
  return { replacedLines, ...(replacedLinesOmitted > 0 && { replacedLinesOmitted }) };
}
