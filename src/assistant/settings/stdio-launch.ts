import { join } from 'node:path';
import type { StdioLaunch } from '../../bridge/mcp-operations.ts';
import type { Folders } from '../../platform/folders/folders.ts';

/** How AI clients start the program that passes their messages on to this application. */
export function stdioLaunchSpec(
  { application, userData }: Pick<Folders, 'application' | 'userData'>,
  env: Readonly<Record<string, string | undefined>>,
): StdioLaunch {
  return {
    command: process.execPath,
    args: [join(application, 'dist', 'host', 'mcp-stdio.js')],
    env: {
      // Clients show what a server prints besides its answers as an error.
      NODE_NO_WARNINGS: '1',
      ...(env.TARNWICK_DATA && { TARNWICK_DATA: userData }),
    },
  };
}

/** Where that program finds this application. Nobody else may enter the folder. */
export const launcherFolder = ({ userData }: Pick<Folders, 'userData'>): string =>
  join(userData, 'mcp');
