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

test('code is generated for projects with a file', () => {
  expect(previewRequestFromState(anEditor().state)).toBeUndefined();
  const editor = anEditor({ projectFilePath: 'C:\\work\\demo\\demo.kzlvgl' });
  expect(previewRequestFromState(editor.state)?.projectDir).toBe('C:/work/demo');
});

test.each([
  ['its start-up language', { startupLanguage: 'de', fallbackLanguage: 'en' }, 'de'],
  ['its fallback language', { fallbackLanguage: 'en' }, 'en'],
  ['the language of the canvas', { fallbackLanguage: '' }, 'fr'],
])('a product starts in %s', (_, choice, language) => {
  const languages = ['en', 'de', 'fr'].map((code) => ({ code, displayName: code }));
  const kzProject = aProject({ i18n: { languages, entries: [], ...choice } });
  const editor = anEditor({ kzProject, projectFilePath: '/demo.kzlvgl', previewLanguage: 'fr' });
  expect(previewRequestFromState(editor.state)?.initialLanguage).toBe(language);
});
