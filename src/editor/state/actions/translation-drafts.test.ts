import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject } from '../../../testing/records.ts';
import { hasUnsavedWork } from '../unsaved-work.ts';
import { removeLanguage } from './languages.ts';
import { confirmTranslation, openTranslation, typeTranslation } from './translation-drafts.ts';
import { removeTranslationEntry, renameTranslationEntry } from './translations.ts';

test('a text that is being written is unsaved work, and follows its key', () => {
  const i18n = {
    languages: [{ code: 'en', displayName: 'en' }],
    entries: [{ key: 'hello', values: { en: 'Hello' } }],
  };
  const editor = anEditor({ kzProject: aProject({ i18n }) }).run(openTranslation, 'hello', 'en');
  const id = editor.state.translationDrafts[0]?.id ?? '';
  expect(hasUnsavedWork(editor.state)).toBe(false);

  editor.run(typeTranslation, id, 'Hi');
  expect(hasUnsavedWork(editor.state)).toBe(true);
  editor.run(renameTranslationEntry, 'hello', 'greeting').run(confirmTranslation, id);
  expect(editor.state.kzProject?.i18n?.entries).toEqual([
    { key: 'greeting', values: { en: 'Hi' } },
  ]);
  expect(editor.state.translationDrafts).toEqual([]);

  editor.run(openTranslation, 'greeting', 'en').run(removeTranslationEntry, 'greeting');
  expect(editor.state.translationDrafts).toEqual([]);
});

test('the window of a text closes with its language', () => {
  const languages = ['en', 'de'].map((code) => ({ code, displayName: code }));
  const i18n = { languages, entries: [{ key: 'hello', values: { de: 'Hallo' } }] };
  const editor = anEditor({ kzProject: aProject({ i18n }) })
    .run(openTranslation, 'hello', 'de')
    .run(openTranslation, 'hello', 'en')
    .run(removeLanguage, 'de');
  expect(editor.state.translationDrafts).toMatchObject([{ language: 'en' }]);
});
