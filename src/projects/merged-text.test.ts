import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { expect, test } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { fakeDialogs } from '../testing/fake-dialogs.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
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
async function mergedProject(mine: string[], theirs: string[], conflictStyle = 'merge') {
  const folder = aTempFolder();
  const filePath = join(folder, 'demo.kzlvgl');
  const git = (...args: string[]) => {
    const identity = ['-c', 'user.name=t', '-c', 'user.email=t', '-c', 'core.autocrlf=false'];
    const style = ['-c', `merge.conflictStyle=${conflictStyle}`];
    return execFileSync('git', [...identity, ...style, ...args], { cwd: folder, stdio: 'pipe' });
  };
  const aHost = () =>
    new ProjectService({
      folders: { shipped: join(folder, 'shipped'), userData: aTempFolder() },
      dialogs: fakeDialogs(),
      buildScaffold: () => Promise.reject(new Error('nothing to build')),
      uiLanguage: () => 'en-US',
    });
  const commit = async (texts: string[]) => {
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
  expect(() => git('merge', 'theirs')).toThrow();
  return { filePath, projects: aHost(), text: readFileSync(filePath, 'utf8'), myTime };
}

const savedTime = ({ projectInfo }: ProjectDocument) => projectInfo.modifiedAt;

test.each(['merge', 'diff3', 'zdiff3'])(
  'work on different screens opens merged, with conflicts written as "%s"',
  async (style) => {
    const { filePath, projects, text, myTime } = await mergedProject(['A', 'b'], ['a', 'B'], style);
    const opened = await projects.openFromPath(filePath);
    if (!opened.success) throw new Error(opened.error);
    expect(opened.isMerged).toBe(true);
    expect(opened.data.screens).toEqual(labels('A', 'B'));
    expect(savedTime(opened.data)).toBe(myTime);
    expect(readFileSync(filePath, 'utf8')).toBe(text);

    expect(await projects.save(opened.data, filePath)).toEqual({ success: true });
    expect(await projects.openFromPath(filePath)).not.toHaveProperty('isMerged');
  },
);

test('work on the same widget is left to people, who hear where it is', async () => {
  const { filePath, projects, text } = await mergedProject(['A', 'b'], ['Z', 'B']);
  const lines = text.split('\n');
  const marker = lines.findIndex(
    (line, at) => /^<{7}/.test(line) && /"text"/.test(lines[at + 1] ?? ''),
  );
  expect(await projects.openFromPath(filePath)).toEqual({
    success: false,
    error: `invalid-json: merge conflict in line ${marker + 1}`,
  });
});
