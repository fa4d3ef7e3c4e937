/*
 * Speaks MCP with a client over standard input and output. passMessages gets the streams, the
 * content and two functions: one finds the address of the application, the other reads the tools
 * from a file. The program ends when the messages do.
 */
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { toolsReferenceFileName } from '../assistant/catalogue/tools-reference-file.ts';
import { createMcpContent } from '../assistant/mcp-content.ts';
import { launcherFolder } from '../assistant/settings/stdio-launch.ts';
import { passMessages } from '../assistant/stdio/pass-messages.ts';
import { mcpResourcesDir } from '../assistant/tools-schema.ts';
import type { UnknownRecord } from '../base/is-record.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { readApplicationInfo } from '../platform/help/application-info.ts';
import { privateAddress } from '../platform/server/private-address.ts';

// AI clients start this program and speak with it over its input and output.

const folders = createFolders(process.env, join(import.meta.dirname, '..', '..'));
let address: string | undefined;
const texts = mcpResourcesDir(folders);

await passMessages({
  input: process.stdin,
  output: process.stdout,
  version: readApplicationInfo(folders.application).version,
  content: createMcpContent(texts),
  // An address that was found is kept. As long as there is none, the next call looks again, so the
  // application may be started later than the client.
  findAddress: () => (address ??= privateAddress(launcherFolder(folders))),
  readTools() {
    const file = join(texts, toolsReferenceFileName);
    if (!existsSync(file)) throw new Error(`${file} is missing. Build Tarnwick: npm run build`);
    const { tools } = JSON.parse(readFileSync(file, 'utf8')) as { readonly tools: UnknownRecord[] };
    // Tools that need a feature of the plugin aren't offered here. Of the others only these four
    // fields are passed on.
    return tools
      .filter(({ requiresPluginFeature }) => requiresPluginFeature === undefined)
      .map(({ name, description, inputSchema, annotations }) => ({
        name,
        description,
        inputSchema,
        annotations,
      }));
  },
});
// Ends the process even if something is still open that would keep Node running.
process.exit();
