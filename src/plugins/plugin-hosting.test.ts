/*
 * Sends requests through the real hosting to a small plug-in that is written to a temporary folder
 * and then loaded like any other. Its handlers return fixed answers, so the tests show what the
 * hosting makes of them: gaps are filled in, and useless answers become a failure.
 */
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { fakeDialogs } from '../testing/fake-dialogs.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { writeFiles } from '../testing/write-files.ts';
import { pluginHosting } from './plugin-hosting.ts';

/** The handlers of a host whose AppWizard plug-in gives these answers. */
function hostingWith(answers: Readonly<Record<string, unknown>>) {
  const userData = aTempFolder();
  // The answers are written into the source of the module as JSON, so they can hold nothing that
  // JSON can't express.
  writeFiles(join(userData, 'plugins', 'demo'), {
    'manifest.json': '{ "id": "appwizard", "version": "1", "hostApi": 1, "main": "main.mjs" }',
    'main.mjs': `export function activate({ ipc }) {
      const answers = ${JSON.stringify(answers)};
      for (const method in answers) ipc.handle(method, () => answers[method]);
    }`,
  });
  // A development run accepts the plug-in without a signature. Nobody waits for the loading here,
  // since the first request does so itself.
  return pluginHosting({
    folders: { application: aTempFolder(), userData, shipped: '', isDevRun: true },
    appLog: { write() {} },
    bridge: { hasPage: true },
    dialogs: fakeDialogs(),
    projects: {} as never,
    version: '',
  }).handlers;
}

test('what a plug-in leaves out of its answers is filled in', async () => {
  // The name is a number and becomes the text '7'. Of the two entries, the 5 is no record and
  // drops out, while the other needs nothing but its id.
  const { appWizardPrecheck, appWizardReadReport } = hostingWith({
    precheck: { success: true, data: { projectFile: 'a.AppWizard', suggestedName: 7 } },
    'read-report': { success: true, report: { entries: [{ id: 'one' }, 5] }, review: {} },
  });
  expect(await appWizardPrecheck({ projectFile: '' })).toMatchObject({
    data: { suggestedName: '7', warnings: [], display: { width: 0 }, coverage: { total: 0 } },
  });
  expect(await appWizardReadReport({ projectDir: '' })).toMatchObject({
    report: { entries: [{ id: 'one', level: 'C', screen: '', sourceRef: { line: 0 } }] },
    review: { doneIds: [], filter: { levels: ['A', 'B', 'C'], category: null } },
  });
});

// All three claim success, yet lack what it takes: data, a list of project files, a report. Only
// the last may do so. Its report and review are then undefined, which toEqual treats like absent.
test('an answer that is of no use is a failure', async () => {
  const { appWizardPrecheck, appWizardSelectFolder, appWizardReadReport } = hostingWith({
    precheck: { success: true },
    'select-folder': { success: true, projectFiles: 5 },
    'read-report': { success: true },
  });
  const refusal = { success: false, error: 'invalid reply from the plugin' };
  expect(await appWizardPrecheck({ projectFile: '' })).toEqual(refusal);
  expect(await appWizardSelectFolder()).toEqual(refusal);
  // A project that was not converted has none.
  expect(await appWizardReadReport({ projectDir: '' })).toEqual({ success: true });
});
