import { isAbsolute } from 'node:path';
import { climbsUp } from '../../model/resources/climbs-up.ts';

// Paths that clients name follow the system that the program runs on.

export const isWindows = process.platform === 'win32';

export const isNetworkPath = (path: string): boolean => /^(\\\\|\/\/)/.test(path);

export const isLocalPath = (path: string): boolean =>
  isAbsolute(path) && !isNetworkPath(path) && !climbsUp(path);
