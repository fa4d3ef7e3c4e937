import { isAbsolute } from 'node:path';
import { climbsUp } from '../../model/resources/climbs-up.ts';

// Paths that clients name follow the system that the program runs on.

export const isWindows = process.platform === 'win32';

export const isNetworkPath = (path: string): boolean => /^(\\\\|\/\/)/.test(path);

/** On Windows with its drive: "/work" lies on whichever one the program was started from. */
export const isLocalPath = (path: string): boolean =>
  (isWindows ? /^[A-Za-z]:[\\/]/.test(path) : isAbsolute(path) && !isNetworkPath(path)) &&
  !climbsUp(path);
