/*
 * Plays the page's part against the dialogs: a fake page is connected to a real HostBridge,
 * questions are taken from the events it receives, and answers go back by id. A dialog's promise
 * stays open until its question is answered or the page leaves, so the tests start a dialog,
 * answer it, and only then await the result. The recent folders lie in a temporary folder and show
 * what a choice leaves behind.
 */
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import type { DialogAnswer, DialogQuestion } from '../../bridge/dialog-questions.ts';
import { connectFakePage } from '../../testing/fake-page.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { HostBridge } from '../server/host-bridge.ts';
import { pageDialogs } from './page-dialogs.ts';
import { RecentFolders } from './recent-folders.ts';

function aPage() {
  const bridge = new HostBridge({ write() {} });
  const page = connectFakePage(bridge);
  const recentFolders = new RecentFolders(aTempFolder());
  const dialogs = pageDialogs(bridge, recentFolders);
  // Gives the same answer to each question taken from the page, and returns the questions so that
  // a test can check what was asked.
  const answerAll = (answer: DialogAnswer) => {
    const questions = page.takeEvents().map(([, question]) => question as DialogQuestion);
    for (const { id } of questions) dialogs.answer(id, answer);
    return questions;
  };
  return { page, dialogs, recentFolders, answerAll };
}

const box = {
  title: '',
  message: 'Save?',
  buttons: ['Yes', 'No'],
  defaultButton: 0,
  cancelButton: 1,
};

test('the page shows the question, and its answer goes back to whoever asked', async () => {
  const { dialogs, answerAll } = aPage();
  const choice = dialogs.ask(box);
  expect(answerAll(0)).toEqual([{ id: expect.any(String), kind: 'ask', options: box }]);
  // The first button is 0, which is falsy, so an answer must be told from "no answer" by its type.
  expect(await choice).toBe(0);

  const files = dialogs.openFile({ multiple: true });
  answerAll(['/a.png', '/b.png']);
  expect(await files).toEqual(['/a.png', '/b.png']);
});

test.each(['the user closes them', 'the page goes away', 'there is no page'])(
  'file dialogs count as closed when %s',
  async (reason) => {
    const { page, dialogs, answerAll } = aPage();
    // Leaving before the dialogs are asked takes the path where no question is emitted; leaving
    // afterwards settles questions already open.
    if (reason === 'there is no page') page.leave();
    const answers = Promise.all([
      dialogs.openFile({}),
      dialogs.saveFile({}),
      dialogs.pickFolder({}),
    ]);
    if (reason === 'the user closes them') answerAll(null);
    if (reason === 'the page goes away') page.leave();
    expect(await answers).toEqual([[], undefined, undefined]);
  },
);

test('closing a question means no, but without a page nobody has answered it', async () => {
  const { page, dialogs, answerAll } = aPage();
  const closed = dialogs.ask(box);
  answerAll(null);
  expect(await closed).toBe(1);

  // The expectation is attached before the page leaves, so the rejection already has a handler
  // when it comes.
  const unanswered = expect(dialogs.ask(box)).rejects.toThrow('the page has gone');
  page.leave();
  await unanswered;
});

test('the folders of the last choices are remembered, the latest first and each once', async () => {
  const { dialogs, answerAll, recentFolders } = aPage();
  // The list grows from /one to /two, /one; the third choice moves /one back to the front, and
  // /three then goes before both.
  const choices = ['/one/a.png', '/two/b.png', '/one/c.png'];
  for (const path of choices) {
    const saved = dialogs.saveFile({});
    answerAll([path]);
    await saved;
  }
  const picked = dialogs.pickFolder({});
  answerAll(['/three']);
  await picked;
  // A choice is returned without waiting for the list to be written, so the file is polled until
  // it has caught up.
  await vi.waitFor(async () =>
    expect(await recentFolders.read()).toEqual(['/three', '/one', '/two']),
  );
});

test.runIf(process.platform === 'win32')(
  'no file is saved that programs of Windows could not open',
  async () => {
    const { dialogs, answerAll } = aPage();
    const choose = (name: string) => {
      const path = dialogs.saveFile({});
      answerAll([join('C:\\', name)]);
      return path;
    };
    // Windows reserves "con" for a device even with an extension, and allows no colon within a
    // file name.
    await expect(choose('con.zip')).rejects.toThrow('con.zip');
    await expect(choose('at 1:2.zip')).rejects.toThrow('at 1:2.zip');
    expect(await choose('all.zip')).toBe('C:\\all.zip');
  },
);
