import { expect, onTestFinished, test } from 'vitest';
import { replaceClock } from '../../base/clock.ts';
import { anEditor } from '../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { previewRequestFromState, projectSnapshot } from './snapshots.ts';

test('a snapshot holds the edited widgets in their document and is stamped', () => {
  onTestFinished(replaceClock(() => Date.UTC(2027, 5, 1)));
  const widgets = [aWidget('lv_btn')];
  const card = { id: 'c', name: 'Card', w: 10, h: 10, widgets: [] };
  const kzProject = aProject({ components: [card] });
  const projectInfo = { ...kzProject.projectInfo, modifiedAt: '2027-06-01T00:00:00.000Z' };
  expect(projectSnapshot(anEditor({ kzProject, widgets }).state)).toEqual({
    ...kzProject,
    projectInfo,
    screens: [aScreen({ widgets })],
  });
  const inComponent = { activeComponentId: 'c', activeScreenId: 'component:c' };
  expect(projectSnapshot(anEditor({ kzProject, widgets, ...inComponent }).state)).toEqual({
    ...kzProject,
    projectInfo,
    components: [{ ...card, widgets }],
  });
});

test('code is generated for projects with a file, in the first language there is', () => {
  expect(previewRequestFromState(anEditor().state)).toBeUndefined();
  const projectFilePath = 'C:\\work\\demo\\demo.kzlvgl';
  const editor = anEditor({ projectFilePath, previewLanguage: 'fr' });
  expect(previewRequestFromState(editor.state)).toMatchObject({
    projectDir: 'C:/work/demo',
    initialLanguage: 'fr',
  });
});
