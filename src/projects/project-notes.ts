import { join } from 'node:path';
import { changeJsonMap, readJsonMap } from '../platform/files/json-map-file.ts';
import { sameFileKey } from '../platform/files/same-file.ts';

/** A text about each project, which the next start still knows. The oldest are forgotten. */
export class ProjectNotes {
  readonly #file: string;

  constructor(userData: string, name: string) {
    this.#file = join(userData, name);
  }

  /** Notes make things easier for the user. One that can't be written is no failure. */
  async note(filePath: string, text: string): Promise<void> {
    const project = sameFileKey(filePath);
    await changeJsonMap(this.#file, (map) => {
      if (map[project] === text) return map;
      const others = Object.entries(map).filter(([other]) => other !== project);
      return Object.fromEntries([...others, [project, text]].slice(-mostNotes));
    }).catch(() => {});
  }

  async find(filePath: string): Promise<string | undefined> {
    const map = await readJsonMap(this.#file).catch(() => ({}) as never);
    const text = map[sameFileKey(filePath)];
    return typeof text === 'string' ? text : undefined;
  }
}

const mostNotes = 30;
