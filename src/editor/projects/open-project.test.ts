/*
 * Runs the two ways of opening a project against a scripted host and looks at the store
 * afterwards. Both ways share one path through the code, so each case uses whichever host call
 * suits it.
 */
import { beforeEach, expect, test } from 'vitest';
import type { OpenProjectResult } from '../../bridge/project-operations.ts';
import { aScriptedHost } from '../../testing/a-scripted-host.ts';
import { aProject } from '../../testing/records.ts';
import { design, designStore } from '../state/design-store.ts';
import { openProjectByBrowsing, openRecentProject } from './open-project.ts';

/**
 * A successful answer of the host, whose path alone decides whether the project is accepted.
 */
const found = (filePath: string): OpenProjectResult => ({
  success: true,
  data: aProject(),
  filePath,
  missingBuildFiles: [],
});

/** What the user sees afterwards. */
function shown() {
  const { projectFilePath, projectOpenErrorMessage, logs } = designStore.getState();
  return [projectFilePath, projectOpenErrorMessage, logs.length];
}

// The store is shared by all the tests. A project left open would make the next one be dropped as
// late, and old messages would spoil the count of the log.
beforeEach(() => {
  design.closeProject();
  design.clearProjectOpenError();
  design.clearLog();
});

test('a project in a folder that the compilers can’t read is not opened', async () => {
  aScriptedHost({ openProject: async () => found('/工程/oven.kzlvgl') });
  // The refused path is the return value, so that the caller can show it; store and log stay
  // untouched.
  expect(await openProjectByBrowsing()).toBe('/工程/oven.kzlvgl');
  expect(shown()).toEqual([null, null, 0]);
});

test('a closed dialog leaves no trace, any other failure does', async () => {
  aScriptedHost({
    openProject: async () => ({ success: false, error: 'canceled' }),
    openProjectFromPath: async () => ({ success: false, error: 'File not found' }),
  });
  await openProjectByBrowsing();
  expect(shown()).toEqual([null, null, 0]);
  await openRecentProject('/a/oven.kzlvgl');
  // The one failure shows up twice: as the message for the user and as one entry in the log.
  expect(shown()).toEqual([null, 'File not found', 1]);
});

test('a project that comes late does not replace the one opened meanwhile', async () => {
  aScriptedHost({
    async openProjectFromPath(filePath) {
      // Opens another project before the host answers, so the store already has one open when the
      // answer is looked at.
      design.createProject(aProject(), '/a/quick.kzlvgl');
      return found(filePath);
    },
  });
  await openRecentProject('/a/slow.kzlvgl');
  expect(shown()).toEqual(['/a/quick.kzlvgl', null, 0]);
});
