/*
 * Puts this server's entry into the config files of an AI client and keeps those entries current.
 * A write checks the request, settles the path, writes the entry, and for a workspace also
 * remembers the folder in the store. A later sync goes through the user file and the remembered
 * folders. Both take port and token from the store. A failed write comes back as a result with its
 * error text, while a failed sync is logged file by file.
 */
import { stat } from 'node:fs/promises';
import { homedir } from 'node:os';
import { isAbsolute, join } from 'node:path';
import { errorText } from '../../base/error-text.ts';
import type {
  ClientConfigRequest,
  ClientConfigResult,
  StdioLaunch,
} from '../../bridge/mcp-operations.ts';
import { findBelow, resolveInside } from '../../platform/files/resolve-inside.ts';
import { mcpServerUrl } from '../mcp-status.ts';
import {
  hasServerEntry,
  resyncHttpServerEntry,
  writeHttpServerEntry,
  writeStdioServerEntry,
} from './client-config-file.ts';
import { ensureGitignoreEntry, workspaceConfigName } from './git-ignore.ts';
import type { McpConfigStore } from './mcp-config-store.ts';

export interface ClientConfigContext {
  readonly store: McpConfigStore;
  readonly launch: StdioLaunch;
  /**
   * Handed in instead of read from the process, so a caller can point COPILOT_HOME at a folder of
   * its own.
   */
  readonly env: Readonly<Record<string, string | undefined>>;
  log(level: 'info' | 'warn', message: string): void;
}

/** Tells an AI client where this server is, for all its work or for one folder. */
export async function writeClientMcpConfig(
  context: ClientConfigContext,
  request: ClientConfigRequest,
): Promise<ClientConfigResult> {
  const userFile = copilotUserConfigPath(context.env);
  // Stands in for the path in an error answer until the workspace file is known. A relative `dir`,
  // for instance, is reported with the user file's path.
  let path = userFile;
  try {
    // The type is not relied on here: scope and transport are checked at run time, and a null
    // request ends as "invalid scope" rather than as a TypeError.
    const { scope, transport = 'http' } = (request ?? {}) as Partial<ClientConfigRequest>;
    if (scope !== 'user' && scope !== 'workspace') throw new Error('invalid scope');
    if (transport !== 'http' && transport !== 'stdio') throw new Error('invalid transport');
    // The endpoint is read from the store when the write happens, so it holds the port and token
    // of that moment.
    const write = (file: string) =>
      transport === 'http'
        ? writeHttpServerEntry(file, httpEndpoint(context.store))
        : writeStdioServerEntry(file, context.launch);

    if (request.scope === 'user') {
      await write(userFile);
      logWritten(context, userFile);
      // Looks in the other scope only, since the user file has just been written and would be
      // found for certain.
      const duplicateIn = await firstWithEntry(workspaceFiles(context.store));
      return { success: true, path, ...(duplicateIn && { duplicateIn }) };
    }
    const { dir } = request;
    await requireWorkspaceFolder(dir);
    // Set before the write, so that from here on an error names the workspace file.
    path = resolveInside(dir, workspaceConfigName);
    // False for stdio, whose entry holds no token, and also while the token is empty. In both
    // cases .gitignore is left untouched.
    const hasToken = transport === 'http' && httpEndpoint(context.store).token !== '';
    // Git must know the file before the token stands in it.
    const gitignore = hasToken ? await ensureGitignoreEntry(dir) : undefined;
    await write(path);
    // Comes after the write, so a folder whose file could not be written is not added to those the
    // sync visits.
    await context.store.rememberCopilotWorkspace(dir);
    logWritten(context, path);
    const duplicateIn = await firstWithEntry([userFile]);
    return {
      success: true,
      path,
      ...(gitignore && { gitignore }),
      ...(duplicateIn && { duplicateIn }),
    };
  } catch (error) {
    return { success: false, path, error: errorText(error) };
  }
}

/** Brings the files up to date that name this server, after its port or token has changed. */
export async function syncClientMcpConfigs(context: ClientConfigContext): Promise<void> {
  const { store, env, log } = context;
  for (const file of [copilotUserConfigPath(env), ...workspaceFiles(store)]) {
    // Stands inside the loop, so one unreadable file costs a warning and the remaining files still
    // get their turn.
    try {
      const isChanged = await resyncHttpServerEntry(file, httpEndpoint(store));
      if (isChanged) log('info', `Copilot MCP config synced: ${file}`);
    } catch (error) {
      log('warn', `Copilot MCP config sync failed (${file}): ${errorText(error)}`);
    }
  }
}

function copilotUserConfigPath(env: ClientConfigContext['env']): string {
  // `||` matters here: a COPILOT_HOME of nothing but blanks trims to an empty string, which `??`
  // would accept as a path.
  return join(env.COPILOT_HOME?.trim() || join(homedir(), '.copilot'), 'mcp-config.json');
}

/**
 * A folder for which findBelow yields undefined adds an empty list, so flatMap drops it.
 */
const workspaceFiles = (store: McpConfigStore) =>
  store.load().copilotWorkspaces.flatMap((dir) => findBelow(dir, workspaceConfigName) ?? []);

function httpEndpoint(store: McpConfigStore) {
  const { port, token } = store.load();
  return { url: mcpServerUrl(port), token };
}

const logWritten = ({ log }: ClientConfigContext, file: string) =>
  log('info', `Copilot MCP config written: ${file}`);

async function firstWithEntry(files: readonly string[]): Promise<string | undefined> {
  // Goes in order and stops at the first hit; with several duplicates just one is reported.
  for (const file of files) if (await hasServerEntry(file)) return file;
  return undefined;
}

async function requireWorkspaceFolder(dir: unknown): Promise<void> {
  if (typeof dir !== 'string' || !isAbsolute(dir)) {
    throw new Error('Workspace path must be an absolute folder path.');
  }
  // Every failure of stat counts as a missing folder, a refused permission included.
  const info = await stat(dir).catch(() => undefined);
  if (!info) throw new Error(`Folder does not exist: ${dir}`);
  if (!info.isDirectory()) throw new Error(`Not a folder: ${dir}`);
}
