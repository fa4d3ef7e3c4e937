/*
 * Checks how a project file opens after Git has merged two people's saves of it. The tests with
 * Git get a real repository from mergedProject, which leaves a conflicted file on disk, and open
 * that file through a new ProjectService. The others hand marker text straight to settleSaveTimes.
 * The order of commits matters: mine is saved last, so its time is the later one and has to win.
 */
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { expect, test } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { fakeDialogs } from '../testing/fake-dialogs.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { testWithGit } from '../testing/test-with-git.ts';
import { settleSaveTimes } from './merged-text.ts';
import { ProjectService } from './project-service.ts';

const labels = (...texts: string[]) =>
  texts.map((text, number) =>
    aScreen({
      id: `s${number}`,
      name: `s${number}`,
      widgets: [aWidget('lv_label', { properties: { text } })],
    }),
  );

/** Two people change and save the labels of the same screens, and Git merges their work. */
async function mergedProject(mine: string[], theirs: string[], settings: readonly string[] = []) {
  const folder = aTempFolder();
  const filePath = join(folder, 'demo.kzlvgl');
  const git = (...args: string[]) => {
    // Git lets the last -c for a key win, so a core.autocrlf=true in settings replaces the false
    // given here.
    const all = ['user.name=t', 'user.email=t', 'core.autocrlf=false', ...settings];
    const options = all.flatMap((setting) => ['-c', setting]);
    return execFileSync('git', [...options, ...args], { cwd: folder, stdio: 'pipe' });
  };
  const aHost = () =>
    new ProjectService({
      folders: { shipped: join(folder, 'shipped'), userData: aTempFolder() },
      dialogs: fakeDialogs(),
      buildScaffold: () => Promise.reject(new Error('nothing to build')),
      uiLanguage: () => 'en-US',
    });
  const commit = async (texts: string[]) => {
    // Keeps two saves out of the same millisecond, so that their times conflict and the order of
    // commits decides which is later.
    await sleep(2);
    await aHost().save(aProject({ screens: labels(...texts) }), filePath);
    git('add', 'demo.kzlvgl');
    git('commit', '-m', 'saved');
    return savedTime(JSON.parse(readFileSync(filePath, 'utf8')));
  };
  git('init', '-b', 'main');
  await commit(['a', 'b']);
  git('switch', '-c', 'theirs');
  await commit(theirs);
  git('switch', 'main');
  const myTime = await commit(mine);
  // Git exits with an error on a conflict, and the save times alone are enough to cause one.
  expect(() => git('merge', 'theirs')).toThrow();
  return { filePath, projects: aHost(), text: readFileSync(filePath, 'utf8'), myTime };
}

const savedTime = ({ projectInfo }: ProjectDocument) => projectInfo.modifiedAt;

testWithGit.each([
  'merge.conflictStyle=merge',
  'merge.conflictStyle=diff3',
  'merge.conflictStyle=zdiff3',
  // As Git for Windows is installed.
  'core.autocrlf=true',
])('work on different screens opens merged, with %s', async (setting) => {
  const merged = await mergedProject(['A', 'b'], ['a', 'B'], [setting]);
  const { filePath, projects, text, myTime } = merged;
  const opened = await projects.openFromPath(filePath);
  if (!opened.success) throw new Error(opened.error);
  expect(opened.isMerged).toBe(true);
  expect(opened.data.screens).toEqual(labels('A', 'B'));
  expect(savedTime(opened.data)).toBe(myTime);
  // Opening leaves the markers on disk; the save below is what replaces them.
  expect(readFileSync(filePath, 'utf8')).toBe(text);

  expect(await projects.save(opened.data, filePath)).toEqual({ success: true });
  expect(await projects.openFromPath(filePath)).not.toHaveProperty('isMerged');
});

testWithGit('work on the same widget is left to people, who hear where it is', async () => {
  const { filePath, projects, text } = await mergedProject(['A', 'b'], ['Z', 'B']);
  const lines = text.split('\n');
  // The save times may conflict further up, but are settled without people, so the expected line
  // is that of the label conflict, A against Z.
  const marker = lines.findIndex(
    (line, at) => /^<{7}/.test(line) && /"text"/.test(lines[at + 1] ?? ''),
  );
  expect(await projects.openFromPath(filePath)).toEqual({
    success: false,
    error: `invalid-json: merge conflict in line ${marker + 1}`,
  });
});

test('a file of nothing but conflict markers is refused at once', { timeout: 5000 }, () => {
  const markers = ['|||||||', '======='].map((marker) => `${marker} x\n`.repeat(3000));
  expect(settleSaveTimes(`<<<<<<< x\n${markers.join('')}`)).toEqual({ conflictLine: 1 });
});

test.each(['<<<<<<< HEAD', '||||||| 1a2b3c4', '=======', '>>>>>>> theirs'])(
  'a marker that was left behind is found: %s',
  (marker) => {
    // The opening marker starts a conflict that never closes; the other three are refused for
    // standing outside one.
    expect(settleSaveTimes(`{\n${marker}\n}\n`)).toEqual({ conflictLine: 2 });
  },
);
