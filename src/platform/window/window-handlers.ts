/*
 * Answers what the page asks of its window, storage, folders and dialogs. Most requests go
 * straight on to the services in the context. Moves of the window are the exception: they share a
 * chain of promises, so that each starts from where the one before has ended.
 */
import type { Handlers } from '../../bridge/operation.ts';
import type { WindowOperations } from '../../bridge/window-operations.ts';
import { createFolder, listFolder } from '../dialogs/folder-listing.ts';
import { knownPlaces } from '../dialogs/known-places.ts';
import type { PageDialogs } from '../dialogs/page-dialogs.ts';
import type { RecentFolders } from '../dialogs/recent-folders.ts';
import type { Folders } from '../folders/folders.ts';
import { type ShellWindow, tooLate } from '../shell/shell.ts';
import type { PageStorage } from './page-storage.ts';

export interface WindowContext {
  readonly window: ShellWindow;
  readonly dialogs: PageDialogs;
  readonly folders: Pick<Folders, 'desktop' | 'documents'>;
  readonly recentFolders: RecentFolders;
  readonly pageStorage: PageStorage;
  /** Knows the project files. */
  readonly projects: Pick<WindowOperations, 'setOpenProject' | 'allowOverwrite'>;
}

export function windowHandlers({
  window,
  dialogs,
  folders,
  recentFolders,
  pageStorage,
  projects,
}: WindowContext): Handlers<WindowOperations> {
  // The end of the chain. It belongs to this set of handlers, so a second set for the same window
  // would not wait for it.
  let lastMove = Promise.resolve();
  return {
    getWindowFrame: () => window.frame,
    keepPageStorage: (entries) => pageStorage.keep(entries),
    moveWindowBy(dx, dy) {
      // One after the other: two moves at a time would start from the same place.
      lastMove = lastMove.catch(tooLate).then(() => moveBy(window, dx, dy));
      return lastMove;
    },
    setOpenProject: (filePath) => projects.setOpenProject(filePath),
    allowOverwrite: (filePath) => projects.allowOverwrite(filePath),
    answerDialog: dialogs.answer,
    listFolder: (path) => listFolder(path ?? folders.documents),
    createFolder,
    // Read anew for each request, so folders used since the last one are included.
    getKnownPlaces: async () => knownPlaces(folders, await recentFolders.read()),
  };
}

/**
 * From x = 100, two moves by 10 must end at 120. If both read the place first, they would end at
 * 110.
 */
async function moveBy(window: ShellWindow, dx: number, dy: number): Promise<void> {
  const { x, y } = await window.place();
  await window.move({ x: x + dx, y: y + dy });
}
