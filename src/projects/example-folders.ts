import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import type { Folders } from '../platform/folders/folders.ts';

/** The examples that come with the application. */
export const examplesDir = ({ shipped }: Pick<Folders, 'shipped'>): string =>
  join(shipped, 'examples');

/** An example is unpacked into a folder of this name, right inside the temporary folder. */
export const exampleTempPrefix = 'kz54-example-';

export const isExampleTempPath = (path: string): boolean =>
  relative(tmpdir(), path).startsWith(exampleTempPrefix);
