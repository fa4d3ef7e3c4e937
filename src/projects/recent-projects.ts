/*
 * Keeps a list of opened projects in a JSON file in the user data folder. Each public method of
 * the class passes an edit to one private step, which refreshes the stored entries first, applies
 * the edit and gives the result back to the file helper. Refreshing leaves out projects whose
 * files can't be reached and looks up LVGL versions that are absent. Entries for new openings are
 * built separately from a project document and then handed to the class.
 */
import { stat } from 'node:fs/promises';
import { join } from 'node:path';
import { nowMs } from '../base/clock.ts';
import { filterSame } from '../base/lists.ts';
import type { RecentProjectEntry } from '../bridge/project-operations.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import {
  essential,
  listOf,
  number,
  record,
  required,
  text,
} from '../model/project/record-kinds.ts';
import { changeJsonFile, type JsonContent } from '../platform/files/json-file.ts';
import { sameFileKey } from '../platform/files/same-file.ts';
import { projectLvglVersionOf, projectNameOf, readProjectLvglVersion } from './project-file.ts';

type RecentList = readonly RecentProjectEntry[];

const recentProjectsLimit = 30;
const unknownName = 'Unknown';

/** The projects that the user opened last, newest first. No failure in here reaches the caller. */
export class RecentProjects {
  readonly #path: string;

  constructor(userData: string) {
    this.#path = join(userData, 'recent-projects.json');
  }

  /**
   * Even a plain read goes through the change step, so the answer is already free of projects that
   * have gone.
   */
  getRecent(): Promise<RecentList> {
    return this.#change((entries) => entries);
  }

  async addRecent(entry: RecentProjectEntry): Promise<void> {
    // An earlier entry for the same file is taken out first, so reopening a project moves it to
    // the front instead of listing it twice. With 30 other entries the list would grow to 31, and
    // the oldest falls off.
    await this.#change((entries) =>
      [entry, ...without(entries, entry.filePath)].slice(0, recentProjectsLimit),
    );
  }

  async removeRecent(filePath: string): Promise<void> {
    await this.#change((entries) => without(entries, filePath));
  }

  async clearRecent(): Promise<void> {
    await this.#change(() => []);
  }

  async #change(change: (entries: RecentList) => RecentList): Promise<RecentList> {
    try {
      return await changeJsonFile(this.#path, recentList, async (entries) =>
        change(await refresh(entries)),
      );
    } catch {
      return [];
    }
  }
}

const storedList = listOf(
  record({
    name: required(text, unknownName),
    filePath: essential(text),
    openedAt: required(number, 0),
    lvglVersion: text,
  }),
);

const recentList: JsonContent<RecentList> = {
  empty: [],
  accept: (json) => storedList(json, { count: 0 }),
};

/** What the list says about a project that was just opened or saved. */
export function recentEntryOf(project: ProjectDocument, filePath: string): RecentProjectEntry {
  return {
    name: projectNameOf(project) ?? unknownName,
    filePath,
    openedAt: nowMs(),
    lvglVersion: projectLvglVersionOf(project),
  };
}

const without = (entries: RecentList, filePath: string) =>
  filterSame(entries, (entry) => sameFileKey(entry.filePath) !== sameFileKey(filePath));

/**
 * The list without the projects that have gone, and with the LVGL versions that older lists lack.
 */
async function refresh(entries: RecentList): Promise<RecentList> {
  const refreshed = await Promise.all(entries.map(refreshEntry));
  // Comparing by identity is enough, because an entry comes back as the same object unless it has
  // gone or gained a version.
  return refreshed.every((entry, index) => entry === entries[index])
    ? entries
    : refreshed.filter((entry) => entry !== undefined);
}

async function refreshEntry(entry: RecentProjectEntry): Promise<RecentProjectEntry | undefined> {
  // Whatever makes `stat` fail counts as gone, not just a deleted file.
  const isGone = await stat(entry.filePath).then(
    () => false,
    () => true,
  );
  if (isGone) return undefined;
  // The project file is read only for entries that have no version yet.
  if (entry.lvglVersion) return entry;
  const lvglVersion = await readProjectLvglVersion(entry.filePath);
  return lvglVersion ? { ...entry, lvglVersion } : entry;
}
