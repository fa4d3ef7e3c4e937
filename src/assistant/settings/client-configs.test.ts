/*
 * Checks the writing and syncing of client config files against real temporary folders. Apart from
 * the closing .gitignore table, the tests get a new store, context and pair of target paths from
 * setUp, call the functions under test, and read the results back from disk. The store is shared
 * between test and code, so a token rotated through it can be compared with what landed in the
 * files. Log messages are gathered in an array instead of being printed.
 */
import { readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { syncClientMcpConfigs, writeClientMcpConfig } from './client-configs.ts';
import { ensureGitignoreEntry } from './git-ignore.ts';
import { McpConfigStore } from './mcp-config-store.ts';

const launch = { command: 'node', args: ['mcp-stdio.js'], env: { NODE_NO_WARNINGS: '1' } };

/**
 * Switching the store on is what creates the token. With `enabled: false` nothing is saved, and
 * the token stays empty.
 */
async function setUp({ enabled = true } = {}) {
  const home = aTempFolder();
  const dir = aTempFolder();
  const store = new McpConfigStore(join(home, 'config.json'));
  if (enabled) await store.update({ enabled: true });
  const logged: string[] = [];
  const log = (_level: string, message: string) => void logged.push(message);
  // The blanks around the path are deliberate: the expected user file is only found when
  // COPILOT_HOME is trimmed first.
  const context = { store, launch, env: { COPILOT_HOME: ` ${home} ` }, log };
  // The store's config.json and the client's mcp-config.json lie in the same folder, so their
  // names have to differ.
  const files = { user: join(home, 'mcp-config.json'), workspace: join(dir, '.mcp.json') };
  return { context, dir, store, files, logged };
}

const read = (file: string) => JSON.parse(readFileSync(file, 'utf8'));
/**
 * Reads the token at the time of the call, so after a rotation it yields the new one.
 */
const authorization = (store: McpConfigStore) => ({
  Authorization: `Bearer ${store.load().token}`,
});

test('an entry comes beside those of other servers, and keeps what the user added', async () => {
  const { context, dir, store, files } = await setUp();
  const other = { command: 'x' };
  // An earlier stdio entry. Its command and args must go when the http entry replaces it, while
  // description and tools must survive.
  const own = { description: 'mine', command: 'old', args: [], tools: ['a'] };
  writeFileSync(
    files.workspace,
    JSON.stringify({ inputs: [], mcpServers: { other, tarnwick: own } }),
  );
  // Has no line break at its end, so one must be put in before the new entry; otherwise the result
  // would be the single line "dist.mcp.json".
  writeFileSync(join(dir, '.gitignore'), 'dist');

  const request = { scope: 'workspace', dir } as const;
  expect(await writeClientMcpConfig(context, request)).toEqual({
    success: true,
    path: files.workspace,
    gitignore: 'added',
  });
  expect(read(files.workspace)).toEqual({
    inputs: [],
    mcpServers: {
      other,
      tarnwick: {
        description: 'mine',
        tools: ['a'],
        type: 'http',
        url: 'http://127.0.0.1:3921/mcp',
        headers: authorization(store),
      },
    },
  });
  expect(readFileSync(join(dir, '.gitignore'), 'utf8')).toBe('dist\n.mcp.json\n');
  // The mask leaves just the permission bits. Windows doesn't keep these, hence the condition.
  if (process.platform !== 'win32') expect(statSync(files.workspace).mode & 0o777).toBe(0o600);

  // A stdio entry carries no token, so the answer has no gitignore field. The workspace remembered
  // by the first write is what shows up as duplicateIn.
  const asUser = await writeClientMcpConfig(context, { scope: 'user', transport: 'stdio' });
  expect(asUser).toEqual({ success: true, path: files.user, duplicateIn: files.workspace });
  expect(read(files.user).mcpServers.tarnwick).toEqual({ type: 'stdio', ...launch, tools: ['*'] });
});

test('a new token reaches the files that hold it, and no others', async () => {
  const { context, dir, store, files, logged } = await setUp();
  await writeClientMcpConfig(context, { scope: 'workspace', dir });
  await writeClientMcpConfig(context, { scope: 'user', transport: 'stdio' });
  // Drops the messages of the two writes, so that the exact comparison below sees those of the
  // sync alone.
  logged.length = 0;
  await store.rotateToken();
  await syncClientMcpConfigs(context);
  expect(read(files.workspace).mcpServers.tarnwick.headers).toEqual(authorization(store));
  // The user file holds a stdio entry without a token. The sync leaves it alone and logs nothing
  // for it.
  expect(logged).toEqual([`Copilot MCP config synced: ${files.workspace}`]);

  // A damaged file must end in a logged warning. If the sync rejected instead, the await below
  // would fail the test.
  writeFileSync(files.workspace, '{ broken');
  await syncClientMcpConfigs(context);
  expect(logged.at(-1)).toContain('Copilot MCP config sync failed');
});

test('a file that is not understood stays as it is', async () => {
  const { context, dir, files } = await setUp();
  // Three stages of damage: no JSON at all, JSON with a list at the top, and a proper object whose
  // mcpServers is a list.
  for (const text of ['{ broken', '[]', '{"mcpServers":[]}']) {
    writeFileSync(files.workspace, text);
    const answer = await writeClientMcpConfig(context, { scope: 'workspace', dir });
    expect(answer).toMatchObject({ success: false, path: files.workspace });
    expect(readFileSync(files.workspace, 'utf8')).toBe(text);
  }
});

test('before the service was ever on there is no token to write', async () => {
  const { context, dir } = await setUp({ enabled: false });
  const answer = await writeClientMcpConfig(context, { scope: 'workspace', dir });
  expect(answer).toMatchObject({ success: false, error: expect.stringContaining('Enable') });
  // There is still no token here, yet the error is about the folder, because the folder is checked
  // before anything is written.
  const missing = await writeClientMcpConfig(context, { scope: 'workspace', dir: `${dir}/x` });
  expect(missing).toMatchObject({ error: `Folder does not exist: ${dir}/x` });
  expect(await writeClientMcpConfig(context, { scope: 'workspace', dir: 'x' })).toMatchObject({
    error: 'Workspace path must be an absolute folder path.',
  });
});

// Each row holds the text before, the answer and the text after; undefined stands for no file. A
// leading slash and trailing blanks still count as present, and the added line takes over the line
// breaks already in use.
test.each([
  [undefined, 'no-gitignore', undefined],
  ['/.mcp.json   \n', 'present', '/.mcp.json   \n'],
  ['a\r\nb', 'added', 'a\r\nb\r\n.mcp.json\r\n'],
  ['', 'added', '.mcp.json\n'],
])('a .gitignore with %j', async (before, answer, after) => {
  const dir = aTempFolder();
  const file = join(dir, '.gitignore');
  if (before !== undefined) writeFileSync(file, before);
  expect(await ensureGitignoreEntry(dir)).toBe(answer);
  if (after !== undefined) expect(readFileSync(file, 'utf8')).toBe(after);
});
