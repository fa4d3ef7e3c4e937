/*
 * Declares the two tools through which the assistant reads project files and changes the user's C
 * code, each as flags, a text for the model and a zod input schema. The limits are constants woven
 * into those texts, so text and number change together. A hash links the two tools: reading a file
 * in custom/ gives contentHash, and overwrite, replace_lines and delete hand it back as
 * expectedHash, so that a change based on an outdated read is refused. A write returns the new
 * hash, which the next change of the same file needs.
 */
import { z } from 'zod';
import { oneLine } from '../../../base/one-line.ts';
import { defineTool, destructive } from '../tool-spec.ts';

// The C files of the project: all can be read, the user's own can be written.

export const fileReadMaxEntries = 200;
/**
 * The schema checks startLine and endLine one by one, so a range such as 1 to 1000 is well-formed
 * input; this limit concerns the distance between them, which no single field can express.
 */
export const fileReadMaxLines = 400;
export const fileReadDefaultLines = 200;
/**
 * Works beside the line limit, and whichever is reached first ends the read: 400 lines of 100
 * characters come to exactly 40,000, while 40 lines of 1000 characters already use it up.
 */
export const fileReadMaxChars = 40_000;
/** Longer lines are cut. */
export const fileReadMaxLineChars = 1000;

/**
 * Long files are read in a loop: while hasMore is true, the next call passes nextStartLine as
 * startLine. The line numbers in front of the text are the ones that replace_lines expects, but
 * the numbers and tabs must be taken off before text goes back as content, or they would end up in
 * the source file.
 */
export const fileRead = defineTool({
  name: 'file_read',
  toolset: 'code',
  permission: 'read',
  runsIn: 'main',
  mutates: false,
  requires: { project: true },
  annotations: { readOnlyHint: true, destructiveHint: false, idempotentHint: true },
  description: oneLine`
    Read a text file or list a folder inside the open project. Only custom/ (user code, never
    regenerated) and generated/ (written by build_generate, overwritten on every run) can be read,
    everything else is refused. Use it for the lines around a build_compile diagnostic: pass its
    projectPath and a startLine a few lines before the reported line. "." lists the readable
    folders, a folder path its entries (at most ${fileReadMaxEntries}). A file read returns at most
    ${fileReadMaxLines} lines or ${fileReadMaxChars} characters per call; when more follows, hasMore
    is true and nextStartLine says where to continue. Every returned line is prefixed by its line
    number and a tab, which are not part of the file. Lines longer than ${fileReadMaxLineChars}
    characters are cut. Files that are not text are refused; files are decoded as UTF-8. For files
    in custom/ it also returns contentHash, the hash of the whole file that custom_code_write needs
    as proof that you read the current version. Never writes anything. The project must have been
    saved once.`,
  input: {
    path: z
      .string()
      .min(1)
      .describe(
        'Path relative to the project folder, such as "custom/main.c", "generated/screens/home/home.c" or "generated". "." lists the readable folders. Absolute paths and ".." are refused.',
      ),
    startLine: z
      .int()
      .min(1)
      .optional()
      .describe('First line to return, counted from 1; default 1.'),
    endLine: z
      .int()
      .min(1)
      .optional()
      .describe(
        `Last line to return, inclusive; default startLine + ${fileReadDefaultLines - 1}. At most ${fileReadMaxLines} lines per call.`,
      ),
  },
});

/** The most that one call may write. */
export const customCodeMaxWriteBytes = 200_000;
/** The most that a file may hold after the call. */
export const customCodeMaxFileBytes = 400_000;

export const customCodeWrite = defineTool({
  name: 'custom_code_write',
  toolset: 'code',
  permission: 'edit',
  runsIn: 'main',
  mutates: true,
  worksIn: 'project',
  requires: { project: true, notBuilding: true },
  annotations: destructive,
  description: oneLine`
    Create, change or delete a text file in custom/, the user code that is compiled together with
    the generated code (EVERY .c file in custom/ is compiled). It never touches generated/, the
    project file or anything outside custom/, and refuses content that is not text. Changes are
    written to disk at once and are NOT part of the editor undo history, so read the file first with
    file_read. create makes a new file (it fails when the file exists; parent folders are created).
    overwrite replaces the whole file. replace_lines replaces lines startLine to endLine (counted
    from 1, inclusive) of an existing file with content; endLine = startLine - 1 inserts before
    startLine, and startLine = last line + 1 with endLine = last line appends. delete removes the
    file. For overwrite, replace_lines and delete you MUST pass expectedHash; when the file was
    changed since (by you, the user or another tool) the call is refused with "precondition-failed":
    read the file again. The call is also refused while a build runs and while the user has unsaved
    edits of that file in the code preview panel. content uses "\\n" line breaks; the file's own
    line-ending style and byte-order mark are preserved. At most ${customCodeMaxWriteBytes} bytes of
    content per call and ${customCodeMaxFileBytes} bytes per file. custom/gui_app.c and
    custom/gui_app.h cannot be deleted because the generated code includes them. Returns the new
    contentHash and byte and line counts, for replace_lines also the replaced text (up to 40 lines)
    so that you can restore it. Fonts hold ASCII and what the design shows: name other characters of
    your texts, such as ° or 温, and of translations that your code puts into a widget, in
    wildcardChars with typography_set. After writing, build with
    build_compile to test the code.`,
  input: {
    path: z
      .string()
      .min(1)
      .describe(
        'Path relative to the project folder and inside custom/, such as "custom/app_logic.c".',
      ),
    operation: z
      .enum(['create', 'overwrite', 'replace_lines', 'delete'])
      .describe('What to do with the file.'),
    content: z
      .string()
      .optional()
      .describe(
        'The new text; required for create, overwrite and replace_lines, not used for delete.',
      ),
    startLine: z.int().min(1).optional().describe('First line to replace (replace_lines only).'),
    endLine: z
      .int()
      .min(0)
      .optional()
      .describe(
        'Last line to replace (replace_lines only); startLine - 1 means "insert before startLine".',
      ),
    expectedHash: z
      .string()
      .regex(/^[0-9a-f]{16}$/)
      .optional()
      .describe(
        'contentHash of the whole file as file_read returned it; required for overwrite, replace_lines and delete.',
      ),
  },
});
