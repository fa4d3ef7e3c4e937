import { tmpdir } from 'node:os';
import { removeLeftovers } from '../platform/files/remove-leftovers.ts';
import { firmwareTempPrefix } from './boards/stage-firmware-project.ts';
import { exampleTempPrefix } from './example-folders.ts';

/**
 * A program that ended before its time leaves them behind. Younger ones may be in use: another host
 * exports from them, or makes a project of an example.
 */
export const removeStaleFolders = (folder = tmpdir()): Promise<void> =>
  removeLeftovers(folder, isTempFolder, dayMs);

const isTempFolder = (name: string): boolean =>
  [exampleTempPrefix, firmwareTempPrefix].some((prefix) => name.startsWith(prefix));

const dayMs = 24 * 60 * 60 * 1000;
