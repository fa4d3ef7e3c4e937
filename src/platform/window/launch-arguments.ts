import { statSync } from 'node:fs';
import { extname, resolve } from 'node:path';
import { projectFileExtension } from '../../model/project/project-file-name.ts';

/** How the application was started. */
export interface Launch {
  /** The first one is the program itself. */
  readonly args: readonly string[];
  readonly workingFolder: string;
}

/** The project file that the user wants to open. */
export function findLaunchFile({ args, workingFolder }: Launch): string | undefined {
  return args
    .slice(1)
    .filter((arg) => !arg.startsWith('-') && extname(arg).toLowerCase() === projectFileExtension)
    .map((arg) => resolve(workingFolder, arg))
    .find(isFile);
}

/** Whether another program started this one to work with it. */
export const hasEnableMcpSwitch = ({ args }: Launch): boolean =>
  args.slice(1).includes('--enable-mcp');

function isFile(path: string): boolean {
  try {
    return statSync(path).isFile();
  } catch {
    return false;
  }
}
