import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { copyFolder } from '../../../platform/files/copy-folder.ts';
import { removeWhenFree } from '../../../platform/files/remove-when-free.ts';

/** Puts a project's user interface into a board's project, in place of the one that was there. */
export async function syncUi(sdkRoot: string, projectDir: string): Promise<void> {
  if (!existsSync(join(projectDir, 'generated'))) {
    throw new Error(`no generated code in ${projectDir}`);
  }
  for (const part of uiParts) {
    const target = join(guiAppDir(sdkRoot), part);
    await removeWhenFree(target);
    await copyFolder(join(projectDir, part), target);
  }
}

/** Where a board's project has its user interface. */
export const guiAppDir = (sdkRoot: string) => join(sdkRoot, 'Template', 'GUI_APP');

/** The last one stands in for storage media and addresses that a board may not have. */
export const uiParts = ['generated', 'custom', 'simulator/host'];
