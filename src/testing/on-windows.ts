import { join } from 'node:path';

/** Runs a program of this checkout with Node for Windows; says "Skipped" where that can't be. */
export const onWindows = join(import.meta.dirname, '../../scripts/on-windows.mjs');

/** What programs there call a file of this machine. */
export const windowsPath = (path: string): string => `Z:${path.replaceAll('/', '\\')}`;
