/*
 * Keeps a short list of folders in a JSON file in the user data folder, going through the locked
 * read and change of the map file so that simultaneous additions don't lose each other.
 */
import { join } from 'node:path';
import { changeJsonMap, readJsonMap } from '../files/json-map-file.ts';
import { sameFileKey } from '../files/same-file.ts';

const mostFolders = 5;

/** The folders in which the user last chose something, the latest first. */
export class RecentFolders {
  readonly #file: string;

  constructor(userData: string) {
    this.#file = join(userData, 'recent-folders.json');
  }

  async read(): Promise<readonly string[]> {
    return foldersIn(await readJsonMap(this.#file));
  }

  async add(folder: string): Promise<void> {
    await changeJsonMap(this.#file, (map) => {
      // Adding /one to /two, /one gives /one, /two: the old entry goes before the new one is put
      // in front.
      const others = foldersIn(map).filter((known) => sameFileKey(known) !== sameFileKey(folder));
      return { folders: [folder, ...others].slice(0, mostFolders) };
    });
  }
}

const foldersIn = ({ folders }: { readonly folders?: unknown }): string[] =>
  Array.isArray(folders) ? folders.map(String) : [];
