/*
 * Runs the actions that open, close and save a project on a test editor and compares the state,
 * the log and the messages that go out. The cases cover a plain opening, damaged and recovered
 * records, LVGL versions and color depths that don't fit, closing, copied texts that meet another
 * project, and edits made during a save.
 */
import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { t } from '../../i18n/texts.ts';
import { projectSnapshot } from '../snapshots.ts';
import { closeProject, createProject, takeSavedProject } from './lifecycle.ts';
import { addLog } from './log.ts';
import { addWidget } from './new-widgets.ts';

const screens = [aScreen({ id: 's1', widgets: [aWidget('lv_btn')] }), aScreen({ id: 's2' })];

test('a project opens on its first screen, clean, with nothing selected and nothing to undo', () => {
  // Renderer, panel tab and preview language all start with other values than those expected
  // below, so each must really be set by the opening.
  const editor = anEditor({
    canvasRenderer: 'dll',
    leftPanelTab: 'component',
    previewLanguage: 'de',
  });
  // The added widget gives the editor something to undo and to forget. Emptying the sent messages
  // leaves only those of the opening for the comparison below.
  editor.run(addWidget, 'lv_btn', 0, 0).sent.length = 0;
  editor.run(createProject, aProject({ screens }), 'C:\\work\\demo.kzlvgl');
  expect(editor.state).toMatchObject({
    projectFilePath: 'C:\\work\\demo.kzlvgl',
    isProjectDirty: false,
    activeScreenId: 's1',
    selectedIds: [],
    past: [],
    canvasRenderer: 'css',
    leftPanelTab: 'layer',
    previewLanguage: 'en',
  });
  expect(editor.widgets).toMatchObject([{ id: 'lv_btn' }]);
  // The order counts here: the renderer preference, the stop of the live preview, then the font
  // folder.
  expect(editor.sent).toEqual([
    { to: 'storage', key: 'kz54-canvas-renderer', value: 'css' },
    { to: 'live-preview', stop: true },
    { to: 'font-folder', projectFilePath: 'C:\\work\\demo.kzlvgl' },
  ]);
});

test('a repaired project opens unsaved and tells what was repaired', () => {
  // Two parts are missing, each counted as one repair. The project's name then comes from the file
  // name, whose extension is dropped in capitals too.
  const damaged = { ...aProject(), projectInfo: undefined, assets: undefined };
  const editor = anEditor().run(createProject, damaged, '/work/my-ui.KZLVGL');
  expect(editor.state).toMatchObject({
    kzProject: { projectInfo: { name: 'my-ui' } },
    isProjectDirty: true,
    projectRepairNotice: [
      { kind: 'projectInfo', count: 1 },
      { kind: 'assets', count: 1 },
    ],
  });
  // The sum of all repairs, 1 + 1 = 2, comes before the line for each kind.
  expect(editor.log).toEqual([
    `[WARN] ${t('logs.project.repaired', { count: 2 })}`,
    `[WARN] ${t('logs.project.repair.projectInfo', { count: 1 })}`,
    `[WARN] ${t('logs.project.repair.assets', { count: 1 })}`,
  ]);
});

test('whoever writes another LVGL into a project learns what it does not have', () => {
  // This object is shared by the projects below. Changing its depth further down affects the calls
  // of logFor that follow, because each builds its project anew.
  const display = { width: 320, height: 240, colorDepth: 8 };
  const logFor = (lvglVersion: string) =>
    anEditor().run(createProject, aProject({ lvglVersion, display }), 'a').log;
  const version = { version: 'v9.5.0', used: 'v8.3.11', known: 'v8.3.11, v9.6.0' };
  // The unknown version is the only line: the color depth is not reported on top of it.
  expect(logFor('v9.5.0')).toEqual([`[WARN] ${t('logs.project.unknownLvglVersion', version)}`]);
  const depth = { version: 'v9.6.0', depth: 8, offered: '16, 24, 32' };
  expect(logFor('v9.6.0')).toEqual([`[WARN] ${t('logs.project.otherColorDepth', depth)}`]);
  expect(logFor('v8.3.11')).toEqual([]);
  // A depth of 24 is not offered by v8.3.11, which builds with 16 instead, so the text speaks of a
  // replaced depth. The 8 above was merely not offered by v9.6.0.
  display.colorDepth = 24;
  const replaced = { version: 'v8.3.11', depth: 24, built: 16 };
  expect(logFor('v8.3.11')).toEqual([`[WARN] ${t('logs.project.replacedColorDepth', replaced)}`]);
});

test('a backup opens unsaved; something else than a project does not open', () => {
  const editor = anEditor();
  const { state } = editor;
  // The error comes before a new state exists, so the editor still holds the very same state
  // object.
  expect(() => editor.run(createProject, [], 'a')).toThrow('invalid-project: not-object');
  expect(editor.state).toBe(state);
  // The record needs no repair, so it is the recovery alone that makes the project unsaved.
  editor.run(createProject, aProject(), 'a', { recoveredFromAutosave: true });
  expect(editor.state).toMatchObject({ isProjectDirty: true, projectRepairNotice: null });
  expect(editor.log).toEqual([`[INFO] ${t('logs.autosaveRecovered')}`]);
});

test('closing forgets the project but not the log and the clipboard', () => {
  const clipboard = [aWidget('lv_btn')];
  const editor = anEditor({ clipboard }).run(addLog, 'hello').run(addWidget, 'lv_btn', 0, 0);
  const { logs } = editor.run(closeProject).state;
  expect(editor.state).toMatchObject({ kzProject: null, past: [], clipboard });
  expect(logs).toHaveLength(2);
});

test('a text that was copied says the same in another project, and is translated in its own', () => {
  // The copied label has no text of its own, only a key. What it says depends on the project in
  // which the key is looked up.
  const textKeys = { text: 'key_text_1' };
  const label = aWidget('lv_label', { properties: { text: '' }, textKeys });
  const saying = (text: string) => {
    const languages = [{ code: 'en', displayName: 'English' }];
    const entries = [{ key: 'key_text_1', values: { en: text } }];
    return aProject({ i18n: { languages, fallbackLanguage: 'en', entries } });
  };
  const editor = anEditor({
    kzProject: saying('Hello'),
    clipboard: [label],
    screenClipboard: aScreen({ widgets: [label] }),
  });
  const copied = () => [editor.state.clipboard?.[0], editor.state.screenClipboard?.widgets[0]];
  // In this project the key says 'Hello' as well, so both clipboards keep their reference to it.
  editor.run(createProject, saying('Hello'), 'a');
  expect(copied()).toMatchObject([{ textKeys }, { textKeys }]);
  // Here the same key says 'Delete all'. The copies take the words they had, 'Hello', as a plain
  // text and let go of the key.
  editor.run(createProject, saying('Delete all'), 'b');
  const own = { properties: { text: 'Hello' }, textKeys: {} };
  expect(copied()).toMatchObject([own, own]);
});

test('what is edited while the file is being written stays unsaved', () => {
  const editor = anEditor({ projectFilePath: 'a' }).run(addWidget, 'lv_btn', 0, 0);
  // The state at the moment when saving begins. takeSavedProject compares it with the state at the
  // end.
  const saving = editor.state;
  const snapshot = projectSnapshot(saving) ?? aProject();

  // Nothing has changed in between, so the project becomes the snapshot itself, not merely an
  // equal one, and takes the new path.
  editor.run(takeSavedProject, saving, snapshot, 'b');
  expect(editor.state).toMatchObject({ projectFilePath: 'b', isProjectDirty: false });
  expect(editor.state.kzProject).toBe(snapshot);

  // A second editor goes on from the state being saved and adds a label. Its project is another
  // object by then, so both widgets stay and the project remains unsaved.
  const edited = anEditor(saving).run(addWidget, 'lv_label', 0, 0);
  edited.run(takeSavedProject, saving, snapshot);
  expect(edited.state.isProjectDirty).toBe(true);
  expect(edited.widgets).toHaveLength(2);
});
