/*
 * Turns each dialog into a question sent to the page over the bridge, and a promise that waits for
 * the answer. Open questions are kept by id in a map shared by the sending and the answering side;
 * an answer, or the loss of the page, settles the promise and removes the entry. File dialogs
 * reduce anything but a list of paths to an empty choice, and remember the folder of the first
 * path.
 */
import { basename, dirname } from 'node:path';
import { newId } from '../../base/ids.ts';
import type { DialogAnswer, DialogQuestion } from '../../bridge/dialog-questions.ts';
import { assertUsablePath } from '../files/windows-names.ts';
import type { HostBridge } from '../server/host-bridge.ts';
import type { Dialogs } from './dialogs.ts';
import type { RecentFolders } from './recent-folders.ts';

export interface PageDialogs extends Dialogs {
  answer(id: string, answer: DialogAnswer): void;
}

type Outcome = DialogAnswer | 'page-gone';

/** Dialogs that the page draws. */
export function pageDialogs(bridge: HostBridge, recentFolders: RecentFolders): PageDialogs {
  const open = new Map<string, (outcome: Outcome) => void>();
  bridge.onPageGone(() => {
    for (const id of open.keys()) answer(id, 'page-gone');
  });

  function answer(id: string, outcome: Outcome): void {
    // An unknown id, or a second answer to the same question, finds no entry and does nothing.
    open.get(id)?.(outcome);
    open.delete(id);
  }
  function show(question: Question): Promise<Outcome> {
    if (!bridge.hasPage) return Promise.resolve('page-gone');
    const id = newId();
    return new Promise((resolve) => {
      // The entry is stored before the event goes out, so even an immediate answer finds it.
      open.set(id, resolve);
      bridge.emit('onDialogAsked', { id, ...question });
    });
  }
  const choosePaths = async (question: Question): Promise<readonly string[]> => {
    const chosen = await show(question);
    if (!Array.isArray(chosen) || chosen.length === 0) return [];
    // A picked folder counts itself, while for files it is the parent: /one/a.png gives /one.
    const folder = question.kind === 'pick-folder' ? chosen[0] : dirname(chosen[0]);
    // A list that can't be written is no reason to refuse the choice.
    recentFolders.add(folder).catch(() => {});
    return chosen;
  };

  return {
    answer,
    openFile: (options) => choosePaths({ kind: 'open-file', options }),
    async saveFile(options) {
      const [path] = await choosePaths({ kind: 'save-file', options });
      // A name that can't be used rejects the save, though its folder has already been handed to
      // the list.
      if (path) assertUsablePath(basename(path));
      return path;
    },
    pickFolder: async (options) => (await choosePaths({ kind: 'pick-folder', options }))[0],
    async ask(options) {
      const button = await show({ kind: 'ask', options });
      // Nobody has answered. "No" could throw away what the user would have kept.
      if (button === 'page-gone') throw new Error('the page has gone');
      return typeof button === 'number' ? button : options.cancelButton;
    },
  };
}

type Question = DialogQuestion extends infer Kind
  ? Kind extends DialogQuestion
    ? Omit<Kind, 'id'>
    : never
  : never;
