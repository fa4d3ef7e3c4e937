import { mkdir } from 'node:fs/promises';
import { dirname } from 'node:path';
import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import { mcpServerKey, type StdioLaunch } from '../../bridge/mcp-operations.ts';
import { parseJson } from '../../platform/files/json-file.ts';
import { readTextIfThere } from '../../platform/files/read-text-if-there.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';

// The configuration files of AI clients. They belong to the user and to other servers as well: only
// the entry of this one changes.

export interface HttpEndpoint {
  readonly url: string;
  readonly token: string;
}

/** Makes the entry of this server from the one that stood there. */
type MakeEntry = (entry: UnknownRecord) => UnknownRecord;

export const writeHttpServerEntry = async (file: string, endpoint: HttpEndpoint): Promise<void> => {
  if (!endpoint.token) {
    throw new Error('The MCP token has not been generated yet. Enable the service first.');
  }
  await upsertServerEntry(file, (await readClientConfig(file)) ?? {}, httpEntry(endpoint));
};

export const writeStdioServerEntry = async (file: string, launch: StdioLaunch): Promise<void> => {
  await upsertServerEntry(file, (await readClientConfig(file)) ?? {}, stdioEntry(launch));
};

/** Brings an entry up to date that is there and names this endpoint. Says whether it changed. */
export async function resyncHttpServerEntry(
  file: string,
  endpoint: HttpEndpoint,
): Promise<boolean> {
  if (!endpoint.token) return false;
  const content = await readClientConfig(file);
  const entry = content && serversOf(content)[mcpServerKey];
  if (!isRecord(entry) || 'command' in entry) return false;
  return upsertServerEntry(file, content ?? {}, httpEntry(endpoint));
}

/** False for a file that can't be read. */
export async function hasServerEntry(file: string): Promise<boolean> {
  const content = await readClientConfig(file).catch(() => undefined);
  return content !== undefined && Object.hasOwn(serversOf(content), mcpServerKey);
}

/** Nothing for a file that doesn't exist. Throws for one that isn't understood: it must stay as it is. */
async function readClientConfig(file: string): Promise<UnknownRecord | undefined> {
  const text = await readTextIfThere(file);
  if (text === undefined) return undefined;
  if (text.trim() === '') return {};
  const content = parseJson(text);
  if (!isRecord(content)) throw new Error(`${file} is not a JSON object`);
  if (content.mcpServers !== undefined && !isRecord(content.mcpServers)) {
    throw new Error(`${file}: "mcpServers" is not an object`);
  }
  return content;
}

const serversOf = ({ mcpServers }: UnknownRecord): UnknownRecord =>
  isRecord(mcpServers) ? mcpServers : {};

async function upsertServerEntry(
  file: string,
  content: UnknownRecord,
  makeEntry: MakeEntry,
): Promise<boolean> {
  const servers = serversOf(content);
  const old = servers[mcpServerKey];
  const entry = makeEntry(isRecord(old) ? old : {});
  if (JSON.stringify(entry) === JSON.stringify(old)) return false;
  const changed = { ...content, mcpServers: { ...servers, [mcpServerKey]: entry } };
  await mkdir(dirname(file), { recursive: true });
  await replaceFile(file, `${JSON.stringify(changed, null, 2)}\n`, { mode: 0o600 });
  return true;
}

const httpEntry =
  ({ url, token }: HttpEndpoint): MakeEntry =>
  (entry) => {
    const headers = isRecord(entry.headers) ? entry.headers : {};
    return {
      ...without(entry, ['command', 'args', 'env']),
      type: 'http',
      url,
      headers: { ...headers, Authorization: `Bearer ${token}` },
      tools: entry.tools ?? ['*'],
    };
  };

const stdioEntry =
  ({ command, args, env }: StdioLaunch): MakeEntry =>
  (entry) => ({
    ...without(entry, ['url', 'headers']),
    type: 'stdio',
    command,
    args,
    env: { ...(isRecord(entry.env) && entry.env), ...env },
    tools: entry.tools ?? ['*'],
  });

const without = (entry: UnknownRecord, keys: readonly string[]): UnknownRecord =>
  Object.fromEntries(Object.entries(entry).filter(([key]) => !keys.includes(key)));
