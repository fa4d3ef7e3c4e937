import { join } from 'node:path';
import { changeJsonMap, readJsonMap } from '../platform/files/json-map-file.ts';
import { sameFileKey } from '../platform/files/same-file.ts';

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
    const file = sameFileKey(filePath);
    await changeJsonMap(this.#file, (map) => {
      if (map[file] === digest) return map;
      const others = Object.entries(map).filter(([other]) => other !== file);
      return Object.fromEntries([...others, [file, digest]].slice(-mostBases));
    }).catch(() => {});
  }

  async find(filePath: string): Promise<string | undefined> {
    const map = await readJsonMap(this.#file).catch(() => ({}) as never);
    const digest = map[sameFileKey(filePath)];
    return typeof digest === 'string' ? digest : undefined;
  }
}

const mostBases = 30;
