/*
 * Holds the server's config in memory after the first read and writes it back as a whole with each
 * change. The changing methods pass a function to #change, which queues it behind the previous
 * save. Changes therefore run one at a time, and each starts from the result of the last that
 * succeeded.
 */
import { readFileSync } from 'node:fs';
import { mkdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import type { McpSettings } from '../../bridge/mcp-operations.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';
import type { Folders } from '../../platform/folders/folders.ts';
import {
  cautiousMcpConfig,
  defaultMcpConfig,
  generateMcpToken,
  type McpConfig,
  parseMcpConfig,
  withSettings,
  withWorkspace,
} from './mcp-config.ts';

export const mcpConfigFile = ({ userData }: Pick<Folders, 'userData'>): string =>
  join(userData, 'mcp-config.json');

/** Where the settings of the assistant server are kept. Reads the file once. */
export class McpConfigStore {
  readonly #path: string;
  #config?: McpConfig;
  /**
   * The end of the queue. It never rejects, so the next change can simply be chained to it.
   */
  #lastSave: Promise<unknown> = Promise.resolve();

  constructor(path: string) {
    this.#path = path;
  }

  load(): McpConfig {
    // Reads synchronously on the first call only. What others write to the file afterwards isn't
    // noticed.
    return (this.#config ??= readMcpConfig(this.#path));
  }

  /** Throws for settings that can't be, and changes nothing then. */
  update(patch: Partial<McpSettings>): Promise<McpConfig> {
    return this.#change((config) => withSettings(config, patch));
  }

  rotateToken(): Promise<McpConfig> {
    return this.#change((config) => ({ ...config, token: generateMcpToken() }));
  }

  rememberCopilotWorkspace(dir: string): Promise<McpConfig> {
    return this.#change((config) => withWorkspace(config, dir));
  }

  /** Only what stands in the file counts. */
  #change(change: (config: McpConfig) => McpConfig): Promise<McpConfig> {
    // The change runs when its turn comes, not when it is asked for. If it throws, the promise
    // rejects before the file is touched.
    const saved = this.#lastSave.then(async () => {
      const config = change(this.load());
      await mkdir(dirname(this.#path), { recursive: true });
      await replaceFile(this.#path, JSON.stringify(config, null, 2), { mode: 0o600 });
      // Set after the file was replaced, so a failed write leaves load() with the old config.
      return (this.#config = config);
    });
    // Swallows the error for the queue only. The caller gets `saved` and still sees the failure.
    this.#lastSave = saved.catch(() => {});
    return saved;
  }
}

/** As it stands in the file now. */
export function readMcpConfig(path: string): McpConfig {
  try {
    return parseMcpConfig(JSON.parse(readFileSync(path, 'utf8')));
  } catch (error) {
    // A missing file is the normal first start and gives the defaults. Broken JSON or a refused
    // read gives the cautious settings.
    const isMissing = (error as NodeJS.ErrnoException).code === 'ENOENT';
    return isMissing ? defaultMcpConfig : cautiousMcpConfig;
  }
}
