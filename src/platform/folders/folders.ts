import { chmodSync, existsSync, mkdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { type Environment, type Machine, thisMachine } from './machine.ts';

/** Where everything lies that is not part of a project. */
export interface Folders {
  /** Holds package.json. */
  readonly application: string;
  /** Started from the repository: any number of instances, and plug-ins without a signature. */
  readonly isDevRun: boolean;
  /** Settings, lists, logs and caches of this user. May not exist yet. */
  readonly userData: string;
  /** What comes with the application: documents, examples, templates. */
  readonly shipped: string;
  /** LVGL's sources, the native libraries and the toolchain. */
  readonly external: string;
  readonly desktop: string;
  readonly documents: string;
}

export function createFolders(
  env: Environment,
  application: string,
  machine: Machine = thisMachine(),
): Folders {
  const userData = resolve(env.TARNWICK_DATA || defaultUserData(env, machine));
  const shipped = join(application, 'shipped');
  const ownExternal = join(shipped, 'external');
  return {
    application,
    isDevRun: env.TARNWICK_DEV === '1',
    userData,
    shipped,
    external: resolve(
      env.TARNWICK_EXTERNAL || (existsSync(ownExternal) ? ownExternal : join(userData, 'external')),
    ),
    desktop: desktopDir(env, machine),
    documents: documentsDir(env, machine),
  };
}

/** Makes the folder for settings, logs and caches, which are nobody's business but the user's. */
export function makeUserData({ userData }: Pick<Folders, 'userData'>): void {
  mkdirSync(userData, { recursive: true });
  try {
    chmodSync(userData, 0o700);
  } catch {
    // A file system without access rights, or a folder that somebody else has made for the user.
  }
}

function defaultUserData(env: Environment, { platform, home }: Machine): string {
  return platform === 'win32'
    ? join(env.APPDATA || join(home, 'AppData', 'Roaming'), 'tarnwick')
    : join(home, '.local', 'share', 'tarnwick');
}

const desktopDir = (env: Environment, machine: Machine): string =>
  personalFolder(env, machine, 'Desktop');

const documentsDir = (env: Environment, machine: Machine): string =>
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
