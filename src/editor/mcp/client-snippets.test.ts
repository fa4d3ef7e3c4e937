import { expect, test } from 'vitest';
import {
  httpClientSnippet,
  type McpClientKind,
  mcpClientKinds,
  stdioClientSnippet,
} from './client-snippets.ts';

const url = 'http://127.0.0.1:3921/mcp';
const launch = {
  command: 'C:\\Program Files\\node.exe',
  args: ['D:\\app\\mcp-stdio.js'],
  env: { QUIET: '1', DATA: 'D:\\my data' },
};

test('each client gets the address in its own words, and nowhere the token', () => {
  const server = (entry: object) => ({ mcpServers: { tarnwick: entry } });
  const withToken = (token: string) => ({ url, headers: { Authorization: `Bearer ${token}` } });
  expect(snippets((kind) => httpClientSnippet(kind, url))).toEqual({
    vscode: server({ type: 'http', ...withToken('${KZ54UI_TOKEN}'), tools: ['*'] }),
    cursor: server(withToken('${env:KZ54UI_TOKEN}')),
    trae: server(withToken('<TOKEN>')),
    qoder: server(withToken('<TOKEN>')),
    codex: `[mcp_servers.tarnwick]
url = "http://127.0.0.1:3921/mcp"
bearer_token_env_var = "KZ54UI_TOKEN"`,
    claudeCode: `claude mcp add --transport http tarnwick ${url} --header "Authorization: Bearer <TOKEN>"`,
    generic: withToken('<TOKEN>'),
  });
});

test('each client can start the launcher, whatever its folder is called', () => {
  const server = (entry: object) => ({ mcpServers: { tarnwick: entry } });
  expect(snippets((kind) => stdioClientSnippet(kind, launch))).toEqual({
    vscode: server({ type: 'stdio', ...launch, tools: ['*'] }),
    cursor: server(launch),
    trae: server(launch),
    qoder: server(launch),
    codex: String.raw`[mcp_servers.tarnwick]
command = "C:\\Program Files\\node.exe"
args = ["D:\\app\\mcp-stdio.js"]
env = { QUIET = "1", DATA = "D:\\my data" }`,
    claudeCode: String.raw`claude mcp add tarnwick --env QUIET=1 --env "DATA=D:\my data" -- "C:\Program Files\node.exe" "D:\app\mcp-stdio.js"`,
    generic: launch,
  });
});

/** All snippets. JSON is read, as the clients do. */
function snippets(snippetOf: (kind: McpClientKind) => string) {
  return Object.fromEntries(
    mcpClientKinds.map((kind) => {
      const text = snippetOf(kind);
      return [kind, text.startsWith('{') ? JSON.parse(text) : text];
    }),
  );
}
