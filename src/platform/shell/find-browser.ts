import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import type { Environment } from '../folders/machine.ts';

/**
 * The browser that shows the window: the one that the user has set, or the first that is found.
 * 'none' leaves the window to whoever opens the address.
 */
export function findBrowser(
  env: Environment,
  platform: NodeJS.Platform = process.platform,
): string | undefined {
  if (env.TARNWICK_BROWSER === 'none') return undefined;
  if (env.TARNWICK_BROWSER) return env.TARNWICK_BROWSER;
  const places = platform === 'win32' ? windowsPlaces(env) : linuxPlaces(env);
  return places.find((place) => existsSync(place));
}

const linuxNames = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'microsoft-edge',
  'microsoft-edge-stable',
];

function linuxPlaces({ PATH = '' }: Environment): string[] {
  // A start from a desktop entry may come with a short PATH.
  const folders = [...PATH.split(delimiter).filter(Boolean), '/usr/bin', '/snap/bin'];
  return linuxNames.flatMap((name) => folders.map((folder) => join(folder, name)));
}

const windowsPrograms = [
  ['Chromium', 'Application', 'chrome.exe'],
  ['Google', 'Chrome', 'Application', 'chrome.exe'],
  ['Microsoft', 'Edge', 'Application', 'msedge.exe'],
];

function windowsPlaces(env: Environment): string[] {
  const folders = [env.LOCALAPPDATA, env.ProgramFiles, env['ProgramFiles(x86)']];
  return windowsPrograms.flatMap((program) =>
    folders.flatMap((folder) => (folder ? join(folder, ...program) : [])),
  );
}
