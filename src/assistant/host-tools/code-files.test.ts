/*
 * Runs the reading and writing of project code files against real temporary folders, with only the
 * page faked. A small harness writes the starting files, binds both tools to that folder and turns
 * a thrown tool refusal into plain data, so success and refusal are compared in the same way. The
 * hash that guards a write is computed here as the tools compute it, which lets a test play a
 * client that has read the file, or one whose copy is stale.
 */
import { existsSync, mkdirSync, readFileSync, symlinkSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import type { ToolError } from '../../bridge/mcp-operations.ts';
import { McpToolException } from '../../bridge/tool-exception.ts';
import { hasLinks } from '../../testing/links.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import type { ToolResult } from '../calls/tool-result.ts';
import type { ArgsOf } from '../catalogue/catalogue.ts';
import { computeContentHash } from './content-hash.ts';
import { customCodeWrite } from './custom-code-write.ts';
import { fileRead } from './file-read.ts';

/**
 * Keys are paths below the project and missing folders are made on the way. With no files the
 * project folder stays empty, without even custom/.
 */
function aProject(files: Readonly<Record<string, string | Uint8Array>> = {}) {
  const projectDir = aTempFolder();
  for (const [path, content] of Object.entries(files)) {
    mkdirSync(dirname(join(projectDir, path)), { recursive: true });
    writeFileSync(join(projectDir, path), content);
  }
  // The fake page answers with this very array, so a path that a test pushes later counts as an
  // unsaved edit in the next write.
  const dirtyFiles: string[] = [];
  const context = {
    getProjectDir: () => projectDir,
    // Gives the same answer whatever tool is asked for; customCodeWrite asks the page for nothing
    // but the editor state.
    askPage: async () => ({ ok: true, data: { dirtyFiles } }) as const,
  };
  return {
    projectDir,
    dirtyFiles,
    text: (path: string) => readFileSync(join(projectDir, path), 'utf8'),
    read: (args: ArgsOf<'file_read'>) => dataOf(fileRead(context, args)),
    write: (args: ArgsOf<'custom_code_write'>) =>
      dataOf(customCodeWrite(context, args, new AbortController().signal)),
  };
}

/** What the client reads: the data, or the error. */
async function dataOf(result: Promise<ToolResult>): Promise<unknown> {
  // The tools return some failures and throw others. Both end up as the bare error object here.
  try {
    const answer = await result;
    return answer.ok ? answer.data : answer.error;
  } catch (error) {
    // Anything but a tool refusal is a real fault and has to fail the test instead of being
    // compared as an answer.
    if (error instanceof McpToolException) return error.error;
    throw error;
  }
}

/**
 * Hashes the raw bytes, so a byte-order mark and the kind of line break both count.
 */
const hashOf = (text: string | Uint8Array) => computeContentHash(Buffer.from(text));

test('a client finds its way from the folders to the lines of a file', async () => {
  // A byte-order mark, all three kinds of line break and a last line of 1500 characters without a
  // break: four lines, the last one longer than the 1000 characters that are shown.
  const text = `\uFEFFone\r\ntwo\rthree\n${'x'.repeat(1500)}`;
  const { read } = aProject({ 'custom/lib/a.c': text, 'custom/b.c': '', 'generated/ui.c': 'a\n' });
  const directory = { type: 'directory' };
  expect(await read({ path: '.' })).toEqual({
    path: '.',
    ...directory,
    entries: [
      { name: 'custom', ...directory },
      { name: 'generated', ...directory },
    ],
  });
  // The folder is found despite its capital and the trailing backslash, and comes back in its
  // plain spelling. Folders precede files, so "lib" stands before "b.c".
  expect(await read({ path: 'Custom\\' })).toEqual({
    path: 'custom',
    ...directory,
    entries: [
      { name: 'lib', ...directory },
      { name: 'b.c', type: 'file', sizeBytes: 0 },
    ],
  });
  // The size is that of the file on disk, with the mark and the uncut last line, not that of the
  // content returned.
  const file = { path: 'custom/lib/a.c', type: 'file', sizeBytes: Buffer.byteLength(text) };
  const contentHash = hashOf(text);
  expect(await read({ path: 'custom/lib/a.c' })).toEqual({
    ...file,
    startLine: 1,
    endLine: 4,
    hasMore: false,
    totalLines: 4,
    contentHash,
    content: `1\tone\n2\ttwo\n3\tthree\n4\t${'x'.repeat(1000)}…[line cut]`,
  });
  expect(await read({ path: 'custom/lib/a.c', startLine: 2, endLine: 2 })).toEqual({
    ...file,
    startLine: 2,
    endLine: 2,
    hasMore: true,
    nextStartLine: 3,
    contentHash,
    content: '2\ttwo',
  });
  // Files in generated/ cannot be written, so no hash is handed out for them.
  expect(await read({ path: 'generated/ui.c' })).not.toHaveProperty('contentHash');
});

test('the size of a file does not matter for what is read of it', async () => {
  const endless = 'x'.repeat(30_000_000);
  const { read } = aProject({ 'custom/a.c': `${endless}\r\n${'a\n'.repeat(1_000_000)}b` });
  expect(await read({ path: 'custom/a.c', endLine: 2 })).toMatchObject({
    content: `1\t${'x'.repeat(1000)}…[line cut]\n2\ta`,
  });
  expect(await read({ path: 'custom/a.c', startLine: 1_000_002 })).toMatchObject({
    content: '1000002\tb',
    totalLines: 1_000_002,
  });
});

test('a long file comes in pieces that a model can read', async () => {
  const { read } = aProject({
    'custom/many.c': 'x\n'.repeat(1000),
    'custom/wide.c': `${'x'.repeat(900)}\n`.repeat(100),
  });
  expect(await read({ path: 'custom/many.c', startLine: 5, endLine: 1000 })).toMatchObject({
    endLine: 404,
    nextStartLine: 405,
  });
  expect(await read({ path: 'custom/wide.c' })).toMatchObject({ endLine: 44, nextStartLine: 45 });
});

// Each row holds the arguments, the expected code and a part of the message. The project has no
// generated/ folder, which is why that row expects not-found although the folder is a readable
// one.
test.each<[ArgsOf<'file_read'>, ToolError['code'], string]>([
  [{ path: '/etc/passwd' }, 'invalid-argument', 'Absolute paths are not allowed'],
  [{ path: 'C:\\a' }, 'invalid-argument', 'Absolute paths are not allowed'],
  [{ path: 'custom/../../a' }, 'invalid-argument', 'Paths with ".." are not allowed.'],
  [{ path: 'assets/a' }, 'invalid-argument', '"assets" is not a readable folder.'],
  [{ path: 'generated' }, 'not-found', '"generated" does not exist.'],
  [{ path: 'custom/none.c' }, 'not-found', '"custom/none.c" does not exist.'],
  [{ path: 'custom/bin' }, 'invalid-argument', '"custom/bin" looks like a binary file'],
  [
    { path: 'custom/a.c', startLine: 4 },
    'invalid-argument',
    'startLine 4 is past the end of the file, which has 3',
  ],
  [{ path: 'custom/a.c', startLine: 4, endLine: 3 }, 'invalid-argument', 'endLine (3) is before'],
])('refuses to read %o', async (args, code, message) => {
  // The text has three lines, the last without a line break. The zero byte is what makes the other
  // file count as binary.
  const { read } = aProject({ 'custom/a.c': 'a\nb\nc', 'custom/bin': 'a\0' });
  expect(await read(args)).toMatchObject({ code, message: expect.stringContaining(message) });
});

test('a file is created with its folders, changed and deleted', async () => {
  const { projectDir, text, write } = aProject();
  const path = 'custom/lib/a.c';
  // A new file gets plain line feeds: "a\r\nb" is stored as "a\nb", which is why 3 bytes are
  // reported and the hash is that of the converted text.
  expect(await write({ path, operation: 'create', content: 'a\r\nb' })).toMatchObject({
    path,
    created: true,
    bytes: 3,
    lines: 2,
    contentHash: hashOf('a\nb'),
  });
  const insert = { operation: 'replace_lines', startLine: 3, endLine: 2, content: 'c' } as const;
  const expectedHash = hashOf('a\nb');
  expect(await write({ path, ...insert, expectedHash })).toMatchObject({ replacedLines: [] });
  expect(text(path)).toBe('a\nb\nc');
  // This hash dates from before the insertion. The refusal carries the current one, and the file
  // stays for the next delete.
  expect(await write({ path, operation: 'delete', expectedHash })).toMatchObject({
    code: 'precondition-failed',
    details: { currentHash: hashOf('a\nb\nc') },
  });
  await write({ path, operation: 'delete', expectedHash: hashOf('a\nb\nc') });
  expect(existsSync(join(projectDir, path))).toBe(false);
});

test('a file keeps its byte-order mark and its kind of line breaks', async () => {
  const old = '\uFEFFa\r\nb\r\nc';
  const { text, write } = aProject({ 'custom/a.c': old });
  // The new text comes with plain line feeds and has to take on the file's own kind. The replaced
  // lines are reported without the mark, though it stands before the "a" on disk.
  const lines = { startLine: 1, endLine: 2, content: 'x\ny' };
  const answer = await write({
    path: 'custom/a.c',
    operation: 'replace_lines',
    ...lines,
    expectedHash: hashOf(old),
  });
  expect(answer).toMatchObject({ replacedLines: ['a', 'b'], previousHash: hashOf(old) });
  expect(text('custom/a.c')).toBe('\uFEFFx\r\ny\r\nc');
});

/**
 * Not valid UTF-8: the first byte announces a continuation byte, and the second is not one.
 */
const gbk = new Uint8Array([0xc4, 0xe3]);

// The rows fail at different stages: some on the arguments alone, others on the path, the existing
// file, the editor state or the decoding of the old content. The row for GUI_APP.c names a file
// the project lacks, so it also shows that protection is tested before existence.
test.each<[ArgsOf<'custom_code_write'>, ToolError['code'], string]>([
  [
    { path: 'custom/a.c', operation: 'create', content: '' },
    'precondition-failed',
    'custom/a.c already exists.',
  ],
  [
    { path: 'custom/a.c', operation: 'delete', content: '', expectedHash: '' },
    'invalid-argument',
    'not used by "delete"',
  ],
  [
    { path: 'custom/a.c', operation: 'overwrite', content: '' },
    'invalid-argument',
    'expectedHash is required',
  ],
  [
    { path: 'custom/open.c', operation: 'delete', expectedHash: hashOf('') },
    'precondition-failed',
    'unsaved edits of custom/open.c',
  ],
  [
    { path: 'custom/gbk.c', operation: 'overwrite', content: '', expectedHash: hashOf(gbk) },
    'invalid-argument',
    'not valid UTF-8',
  ],
  [
    { path: 'custom/GUI_APP.c', operation: 'delete', expectedHash: '' },
    'invalid-argument',
    'cannot be deleted',
  ],
  [
    { path: 'generated/a.c', operation: 'create', content: '' },
    'invalid-argument',
    'Only the custom/ folder',
  ],
  [
    { path: 'custom/../a.c', operation: 'create', content: '' },
    'invalid-argument',
    'Paths with ".."',
  ],
  [
    { path: 'custom/.git/a', operation: 'create', content: '' },
    'invalid-argument',
    'must not start with a dot',
  ],
  [
    { path: 'custom/con.c', operation: 'create', content: '' },
    'invalid-argument',
    '"con.c" is a reserved',
  ],
  [
    { path: 'custom/a.c/b.c', operation: 'create', content: '' },
    'invalid-argument',
    '"a.c" is a file',
  ],
])('refuses to write %o', async (args, code, message) => {
  const { dirtyFiles, write } = aProject({
    'custom/a.c': '',
    'custom/open.c': '',
    'custom/gbk.c': gbk,
  });
  // Spelled with a capital on purpose: unsaved edits are matched to the path without regard to
  // case.
  dirtyFiles.push('custom/Open.c');
  expect(await write(args)).toMatchObject({ code, message: expect.stringContaining(message) });
});

test.skipIf(!hasLinks)('a link leads nobody out of the project', async () => {
  const { projectDir, read, write } = aProject({ 'custom/a.c': '' });
  const outside = aTempFolder();
  writeFileSync(join(outside, 'secret'), 'x');
  // The type matters on Windows alone, where a junction links folders; other platforms ignore it.
  symlinkSync(outside, join(projectDir, 'custom', 'out'), 'junction');
  // Reading follows the link and refuses where it ends up. Writing refuses the link itself, hence
  // the different messages.
  expect(await read({ path: 'custom/out/secret' })).toMatchObject({
    code: 'invalid-argument',
    message: expect.stringContaining('The path leads outside'),
  });
  expect(await write({ path: 'custom/out/a.c', operation: 'create', content: '' })).toMatchObject({
    code: 'invalid-argument',
    message: expect.stringContaining('"out" is a link'),
  });
  // The refusal has to come before anything is created behind the link.
  expect(existsSync(join(outside, 'a.c'))).toBe(false);
});
