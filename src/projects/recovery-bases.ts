import { join } from 'node:path';
import { changeJsonMap, readJsonMap } from '../platform/files/json-map-file.ts';

/**
 * Which contents of its project file each recovery copy goes back to. After a crash the file may
 * hold somebody else's work by now, and the restored copy must not replace that without a word.
 */
export class RecoveryBases {
  readonly #file: string;

  constructor(userData: string) {
    this.#file = join(userData, 'recovery-bases.json');
  }

  /** The copy is there in any case: a list that can't be written only costs the question. */
  async note(filePath: string, digest: string): Promise<void> {
    await changeJsonMap(this.#file, (map) => {
      if (map[filePath] === digest) return map;
      const others = Object.entries(map).filter(([path]) => path !== filePath);
      return Object.fromEntries([...others, [filePath, digest]].slice(-mostBases));
    }).catch(() => {});
  }

  async find(filePath: string): Promise<string | undefined> {
    const { [filePath]: digest } = await readJsonMap(this.#file).catch(() => ({}) as never);
    return typeof digest === 'string' ? digest : undefined;
  }
}

const mostBases = 30;
