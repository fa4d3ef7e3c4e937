/*
 * Tests how the settings file is read, changed and saved, through the store and on real temporary
 * files. The first table covers loading, mostly of damaged or odd content; the other tests cover
 * tokens, refused changes and the list of remembered folders. aConfigFile gives each test a store
 * of its own, so no cached config passes from one to the next.
 */
import { readFileSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { McpSettings } from '../../bridge/mcp-operations.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { cautiousMcpConfig, defaultMcpConfig, type McpConfig } from './mcp-config.ts';
import { McpConfigStore } from './mcp-config-store.ts';

/**
 * Without text, the path lies in a "settings" folder that doesn't exist yet, so the first save has
 * to create it. With text, the file is there before the store reads it.
 */
function aConfigFile(text?: string) {
  const file = join(aTempFolder(), 'settings', 'mcp-config.json');
  const store = new McpConfigStore(file);
  if (text === undefined) return { file, store };
  const existing = join(aTempFolder(), 'mcp-config.json');
  writeFileSync(existing, text);
  return { file: existing, store: new McpConfigStore(existing) };
}

// The comparison is partial: only the fields named in a row count. A list is an object without
// known fields and so yields the defaults, while broken JSON and a later version yield the
// cautious settings. Port 80 is out of range and falls back to 3921, but `enabled` beside it is
// kept.
test.each<[string, string | undefined, Partial<McpConfig>]>([
  ['no file', undefined, defaultMcpConfig],
  ['no JSON', '{', cautiousMcpConfig],
  ['a list', '[]', defaultMcpConfig],
  ['a later version', '{"schemaVersion":2,"enabled":true}', cautiousMcpConfig],
  ['a port that is taken care of', '{"port":80,"enabled":true}', { port: 3921, enabled: true }],
  ['an unknown level', '{"permission":"all"}', { permission: 'read' }],
  ['unknown toolsets', '{"toolsets":["design","x","design"]}', { toolsets: ['design'] }],
  ['only unknown toolsets', '{"toolsets":["x"]}', { toolsets: [] }],
  ['folders', '{"copilotWorkspaces":["/a","",1,"/a"]}', { copilotWorkspaces: ['/a'] }],
])('reads %s', (_name, text, config) => {
  expect(aConfigFile(text).store.load()).toMatchObject(config);
});

test('settings are kept for the user alone, with a token once the service is on', async () => {
  const { file, store } = aConfigFile();
  await store.update({ port: 4000 });
  // Changing the port alone creates no token; that waits for `enabled`.
  expect(store.load().token).toBe('');
  const { token } = await store.update({ enabled: true });
  expect(token).toMatch(/^[0-9a-f]{64}$/);
  // Both changes start without waiting for each other. If the second were built on the config from
  // before the first, the new token would be lost.
  const [rotated] = await Promise.all([store.rotateToken(), store.update({ permission: 'read' })]);
  expect(rotated.token).not.toBe(token);

  const kept = { enabled: true, port: 4000, permission: 'read', token: rotated.token };
  expect(JSON.parse(readFileSync(file, 'utf8'))).toMatchObject(kept);
  // A second store has to read the file, so equality shows that nothing lives in memory alone.
  expect(new McpConfigStore(file).load()).toEqual(store.load());
  if (process.platform !== 'win32') expect(statSync(file).mode & 0o777).toBe(0o600);
});

test.each<[object, string]>([
  [{ enabled: 1 }, 'enabled must be a boolean'],
  [{ port: 80.5 }, 'port must be an integer in 1024-65535'],
  [{ permission: 'all' }, 'invalid permission'],
  [{ toolsets: ['design', 'design'] }, 'invalid toolsets'],
  [{ toolMode: 'x' }, 'invalid toolMode'],
])('refuses %o', async (patch, message) => {
  const { store } = aConfigFile();
  await expect(store.update(patch as Partial<McpSettings>)).rejects.toThrow(message);
  // A refused patch must leave the config as it was, with no part of it applied.
  expect(store.load()).toEqual(defaultMcpConfig);
});

test('the last twenty folders are remembered, the newest first', async () => {
  const { store } = aConfigFile();
  // Saves /0 to /20, which is one more than fits, so /0 falls out. Remembering /5 again then moves
  // it to the front, and the length stays at 20.
  for (let i = 0; i < 21; i++) await store.rememberCopilotWorkspace(`/${i}`);
  const { copilotWorkspaces } = await store.rememberCopilotWorkspace('/5');
  expect(copilotWorkspaces).toHaveLength(20);
  expect(copilotWorkspaces.slice(0, 2)).toEqual(['/5', '/20']);
  expect(copilotWorkspaces).not.toContain('/0');
});
