import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Environment, Machine } from './machine.ts';

export const desktopDir = (env: Environment, machine: Machine): string =>
  personalFolder(env, machine, 'Desktop');

export const documentsDir = (env: Environment, machine: Machine): string =>
  personalFolder(env, machine, 'Documents');

/** The user's home when there is no such folder. */
function personalFolder(
  env: Environment,
  { platform, home }: Machine,
  name: 'Desktop' | 'Documents',
): string {
  const places =
    platform === 'win32'
      ? [env.OneDrive && join(env.OneDrive, name), join(home, name)]
      : [translatedFolder(home, name), join(home, name)];
  return places.find((place) => place && existsSync(place)) || home;
}

/** Linux desktops give these folders names in the user's language and write them down here. */
function translatedFolder(home: string, name: string): string | undefined {
  const list = join(home, '.config', 'user-dirs.dirs');
  if (!existsSync(list)) return undefined;
  const line = new RegExp(`^XDG_${name.toUpperCase()}_DIR="(.+)"`, 'm');
  return line.exec(readFileSync(list, 'utf8'))?.[1]?.replace('$HOME', home);
}
