import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { copyWidget, pasteWidget } from './clipboard.ts';
import { removeWidget } from './deleting.ts';
import {
  addLanguage,
  moveLanguageTo,
  removeLanguage,
  reorderLanguage,
  setStartupLanguage,
  setUseMultiLanguage,
} from './languages.ts';

const language = (code: string) => ({ code, displayName: code });

const editorWithLanguages = (...codes: readonly string[]) =>
  anEditor({
    previewLanguage: 'en',
    kzProject: aProject({
      i18n: {
        languages: codes.map(language),
        fallbackLanguage: 'en',
        startupLanguage: 'en',
        entries: [{ key: 'hello', values: { en: 'Hello', de: 'Hallo' } }],
      },
    }),
  });

test('the first remaining language takes over from a removed one', () => {
  const editor = editorWithLanguages('en', 'de').run(removeLanguage, 'en');
  expect(editor.state.previewLanguage).toBe('de');
  expect(editor.state.kzProject?.i18n).toEqual({
    languages: [language('de')],
    fallbackLanguage: 'de',
    entries: [{ key: 'hello', values: { de: 'Hallo' } }],
  });
  editor.run(removeLanguage, 'de');
  expect(editor.state.kzProject?.i18n).toMatchObject({ languages: [], fallbackLanguage: '' });
  editor.run(addLanguage, language('fr')).run(addLanguage, language('fr'));
  expect(editor.state.kzProject?.i18n).toMatchObject({
    languages: [language('fr')],
    fallbackLanguage: 'fr',
  });
});

test('languages move within their list', () => {
  const editor = editorWithLanguages('en', 'de', 'fr');
  const order = () => editor.state.kzProject?.i18n?.languages.map(({ code }) => code).join(' ');
  const { state } = editor;
  editor
    .run(moveLanguageTo, 'xx', 0)
    .run(reorderLanguage, 'en', 'up')
    .run(moveLanguageTo, 'fr', 99);
  expect(editor.state).toBe(state);
  editor.run(moveLanguageTo, 'en', 99);
  expect(order()).toBe('de fr en');
  editor.run(reorderLanguage, 'en', 'up');
  expect(order()).toBe('de en fr');
});

test('a list that offers the languages follows them wherever it comes back from, and others stay', () => {
  const list = (id: string, dropdownOptions: readonly string[]) =>
    aWidget('lv_dropdown', { id, dropdownOptions });
  const editor = editorWithLanguages('en', 'de', 'fr');
  const widgets = [list('languages', ['en', 'de', 'fr']), list('modes', ['en', 'de'])];
  editor.run((state) => ({
    ...state,
    kzProject: state.kzProject && { ...state.kzProject, screens: [aScreen({ widgets })] },
  }));
  const options = () =>
    editor.state.kzProject?.screens[0]?.widgets.map(({ dropdownOptions }) => dropdownOptions);
  editor.run(copyWidget, 'languages').run(removeWidget, 'languages');
  editor.run(reorderLanguage, 'fr', 'up').run(pasteWidget).undo().undo();
  expect(options()).toEqual([
    ['en', 'fr', 'de'],
    ['en', 'de'],
  ]);
  expect(editor.run(pasteWidget).widgets.at(-1)?.dropdownOptions).toEqual(['en', 'fr', 'de']);
  editor.undo();
  editor.run(removeLanguage, 'en');
  expect(options()).toEqual([
    ['fr', 'de'],
    ['en', 'de'],
  ]);
});

test('without a startup language the project has none to store', () => {
  const editor = editorWithLanguages('en').run(setStartupLanguage, '');
  expect(editor.state.kzProject?.i18n?.startupLanguage).toBeUndefined();
});

test('a project gets its texts when it is given languages', () => {
  const editor = anEditor().run(setUseMultiLanguage, true);
  expect(editor.state.kzProject?.i18n?.languages).toEqual([{ code: 'en', displayName: 'English' }]);
  expect(editor.state.previewLanguage).toBe('en');
  expect(editor.run(setUseMultiLanguage, false).state.previewLanguage).toBe('');
});
