import { join } from 'node:path';
import { changeJsonMap, readJsonMap } from '../files/json-map-file.ts';

type Entries = Readonly<Record<string, string>>;

/** The host's copy of what the page keeps in its browser. */
export class PageStorage {
  readonly #file: string;

  constructor(userData: string) {
    this.#file = join(userData, 'page-storage.json');
  }

  async read(): Promise<Entries> {
    return (await readJsonMap(this.#file)) as Entries;
  }

  async keep(entries: Entries): Promise<void> {
    await changeJsonMap(this.#file, () => entries);
  }

  /** Waits until all that was to be kept is on the disk. */
  async settle(): Promise<void> {
    await changeJsonMap(this.#file, (entries) => entries);
  }
}
