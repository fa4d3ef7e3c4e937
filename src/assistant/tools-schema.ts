/*
 * Hands out the description of the tools that stands in the `mcp` folder of the shipped files. One
 * handler returns its text, the other copies the file to a path picked in a dialog. Both use one
 * path, worked out when `schemaHandlers` is called, and both do their work inside `orFailure`.
 */
import { access, copyFile, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { McpOperations } from '../bridge/mcp-operations.ts';
import type { Handlers } from '../bridge/operation.ts';
import type { Dialogs } from '../platform/dialogs/dialogs.ts';
import { orFailure } from '../platform/files/or-failure.ts';
import type { Folders } from '../platform/folders/folders.ts';
import { toolsReferenceFileName as fileName } from './catalogue/tools-reference-file.ts';

export const mcpResourcesDir = ({ shipped }: Pick<Folders, 'shipped'>): string =>
  join(shipped, 'mcp');

interface SchemaContext {
  readonly folders: Pick<Folders, 'shipped' | 'documents'>;
  readonly dialogs: Dialogs;
}

type SchemaHandlers = Pick<Handlers<McpOperations>, 'mcpGetSchema' | 'mcpSaveSchema'>;

/** The description of all tools that comes with the application, to read and to keep. */
export function schemaHandlers({ folders, dialogs }: SchemaContext): SchemaHandlers {
  const file = join(mcpResourcesDir(folders), fileName);
  return {
    mcpGetSchema: () =>
      orFailure(async () => ({ success: true, fileName, content: await readFile(file, 'utf8') })),
    mcpSaveSchema: () =>
      orFailure(async () => {
        // Rejects when the file can't be reached, before the dialog asks for a path that would be
        // of no use.
        await access(file);
        const path = await dialogs.saveFile({
          title: 'Save MCP tools schema',
          defaultPath: join(folders.documents, fileName),
          filters: [{ name: 'JSON', extensions: ['json'] }],
        });
        if (!path) return { success: false, canceled: true };
        // `copyFile` replaces a file that already stands at the path.
        await copyFile(file, path);
        return { success: true, path };
      }),
  };
}
