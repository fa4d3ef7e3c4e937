import { expect, test, vi } from 'vitest';
import { aScriptedHost } from '../../../testing/a-scripted-host.ts';
import { shownIn, whenAsked } from '../../../testing/a-user.ts';
import { aProject } from '../../../testing/records.ts';
import { ExampleProjectsDialog } from '../../projects/example-projects-dialog.tsx';
import { NewProjectWizard } from '../../projects/new-project-wizard.tsx';
import { design } from '../../state/design-store.ts';
import { UnsavedBeforeSwitch } from '../dialogs/project/unsaved-changes-dialog.tsx';
import { openExamples, openWizard } from './start-project.ts';

const example = {
  form: { lvglVersion: '8.3.11', appTemplate: 'local:/tmp/washer.kzlvgl' },
  temporaryFolder: '/tmp',
};

test('edits made beside the examples are asked about before one of them takes their place', async () => {
  aScriptedHost();
  design.createProject(aProject(), '/a/demo.kzlvgl');
  void openExamples();
  design.addScreen();
  whenAsked(ExampleProjectsDialog, example);
  await vi.waitFor(() => expect(shownIn(UnsavedBeforeSwitch)).toBeDefined());
  expect(shownIn(NewProjectWizard)).toBeUndefined();

  whenAsked(UnsavedBeforeSwitch, 'discarded');
  await vi.waitFor(() => expect(shownIn(NewProjectWizard)?.example).toBe(example));
});

test('a wizard that was opened while an example was unpacked goes on with the example', async () => {
  aScriptedHost();
  void openExamples();
  openWizard();
  whenAsked(ExampleProjectsDialog, example);
  await vi.waitFor(() => expect(shownIn(NewProjectWizard)?.example).toBe(example));
});
