import { mcpServerKey, type StdioLaunch } from '../../bridge/mcp-operations.ts';

/** In the order in which the user chooses from them. */
export const mcpClientKinds = [
  'vscode',
  'cursor',
  'trae',
  'qoder',
  'codex',
  'claudeCode',
  'generic',
] as const;

export type McpClientKind = (typeof mcpClientKinds)[number];

// The token stands in none of them: they are pasted into files that end up in repositories. Where a
// client can read a variable, it replaces the name itself; elsewhere the user fills in the token.
const tokenVariable = 'KZ54UI_TOKEN';
const tokenPlaceholder = '<TOKEN>';

/** What a client needs to reach the server by its address. */
export function httpClientSnippet(kind: McpClientKind, url: string): string {
  return httpSnippets[kind](url);
}

/** What a client needs to start the program that passes its messages on to this application. */
export function stdioClientSnippet(kind: McpClientKind, launch: StdioLaunch): string {
  return stdioSnippets[kind](launch);
}

const httpSnippets: Record<McpClientKind, (url: string) => string> = {
  vscode: (url) =>
    serverSnippet({
      type: 'http',
      url,
      headers: { Authorization: `Bearer \${${tokenVariable}}` },
      tools: ['*'],
    }),
  cursor: (url) => genericHttpSnippet(url, `Bearer \${env:${tokenVariable}}`),
  trae: (url) => genericHttpSnippet(url, `Bearer ${tokenPlaceholder}`),
  qoder: (url) => genericHttpSnippet(url, `Bearer ${tokenPlaceholder}`),
  codex: (url) =>
    [
      `[mcp_servers.${mcpServerKey}]`,
      `url = "${url}"`,
      `bearer_token_env_var = "${tokenVariable}"`,
    ].join('\n'),
  claudeCode: (url) =>
    `claude mcp add --transport http ${mcpServerKey} ${url} --header "Authorization: Bearer ${tokenPlaceholder}"`,
  generic: (url) => json({ url, headers: { Authorization: `Bearer ${tokenPlaceholder}` } }),
};

const stdioSnippets: Record<McpClientKind, (launch: StdioLaunch) => string> = {
  vscode: (launch) => serverSnippet({ type: 'stdio', ...inOrder(launch), tools: ['*'] }),
  cursor: (launch) => serverSnippet(inOrder(launch)),
  trae: (launch) => serverSnippet(inOrder(launch)),
  qoder: (launch) => serverSnippet(inOrder(launch)),
  codex: ({ command, args, env }) =>
    [
      `[mcp_servers.${mcpServerKey}]`,
      `command = ${JSON.stringify(command)}`,
      `args = [${args.map((arg) => JSON.stringify(arg)).join(', ')}]`,
      `env = { ${Object.entries(env)
        .map(([name, value]) => `${name} = ${JSON.stringify(value)}`)
        .join(', ')} }`,
    ].join('\n'),
  claudeCode: ({ command, args, env }) =>
    [
      `claude mcp add ${mcpServerKey}`,
      ...Object.entries(env).map(([name, value]) => `--env ${shellWord(`${name}=${value}`)}`),
      '--',
      ...[command, ...args].map((word) => `"${word}"`),
    ].join(' '),
  generic: (launch) => json(inOrder(launch)),
};

function genericHttpSnippet(url: string, authorization: string): string {
  return serverSnippet({ url, headers: { Authorization: authorization } });
}

const serverSnippet = (entry: object) => json({ mcpServers: { [mcpServerKey]: entry } });
const json = (value: object) => JSON.stringify(value, undefined, 2);
const inOrder = ({ command, args, env }: StdioLaunch) => ({ command, args, env });
/** A folder with a blank in its name would end the word. */
const shellWord = (word: string) => (/\s/.test(word) ? `"${word}"` : word);
