import { expect, test } from 'vitest';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { copyWidget, pasteWidget } from './clipboard.ts';
import { moveWidget } from './moving.ts';
import {
  addTranslationEntry,
  bindTextKey,
  bindToNewTextKey,
  bindWidgetListTextKey,
  bindWidgetTextKey,
  importTranslations,
  removeTranslationEntry,
  renameTranslationEntry,
  replaceTranslationEntries,
  setTranslationValue,
} from './translations.ts';

const bound = {
  textKeys: { text: 'hello' },
  listTextKeys: { dropdownOptions: ['', 'hello'], rollerOptions: ['other'] },
  componentOverrides: { inner: { textKeys: { text: 'hello' } } },
};

/** With a step to undo, one to redo and a copied widget. */
function editorWithTexts() {
  const widgets = [aWidget('lv_label', { id: 'label', ...bound })];
  const entries = ['hello', 'other'].map((key) => ({ key, values: {} }));
  return anEditor({
    kzProject: aProject({
      screens: [aScreen({ widgets }), aScreen({ id: 'b', widgets })],
      i18n: { languages: [{ code: 'en', displayName: 'English' }], entries },
    }),
    widgets,
  })
    .run(moveWidget, 'label', 5, 5)
    .run(moveWidget, 'label', 9, 9)
    .run(copyWidget, 'label')
    .undo();
}

type Editor = ReturnType<typeof editorWithTexts>;

const keysOf = (widget?: WidgetNode) =>
  widget && {
    textKeys: widget.textKeys,
    listTextKeys: widget.listTextKeys,
    componentOverrides: widget.componentOverrides,
  };

test.each([
  {
    name: 'renamed',
    change: (editor: Editor) => editor.run(renameTranslationEntry, 'hello', 'greeting'),
    expected: {
      textKeys: { text: 'greeting' },
      listTextKeys: { dropdownOptions: ['', 'greeting'], rollerOptions: ['other'] },
      componentOverrides: { inner: { textKeys: { text: 'greeting' } } },
    },
  },
  {
    name: 'removed',
    change: (editor: Editor) => editor.run(removeTranslationEntry, 'hello'),
    expected: {
      textKeys: {},
      listTextKeys: { rollerOptions: ['other'] },
      componentOverrides: { inner: { textKeys: { text: '' } } },
    },
  },
])('no undone, redone or pasted widget has a key that was $name', ({ change, expected }) => {
  const editor = change(editorWithTexts());
  const other = editor.state.kzProject?.screens[1]?.widgets[0];
  const places = [
    editor.widget('label'),
    other,
    editor.redo().widget('label'),
    editor.undo().undo().widget('label'),
    editor.run(pasteWidget).widgets[1],
  ];
  expect(places.map(keysOf)).toEqual(places.map(() => expected));
});

test('a key that exists is neither added again nor given to another entry', () => {
  const editor = editorWithTexts();
  const { state } = editor;
  editor
    .run(addTranslationEntry, 'hello')
    .run(addTranslationEntry, '')
    .run(renameTranslationEntry, 'hello', 'other')
    .run(removeTranslationEntry, 'missing');
  expect(editor.state).toBe(state);
});

test('a text for a new key makes its entry', () => {
  const editor = editorWithTexts()
    .run(setTranslationValue, 'bye', 'en', 'Bye')
    .run(setTranslationValue, 'bye', 'de', 'Tschüss');
  const values = { en: 'Bye', de: 'Tschüss' };
  expect(editor.state.kzProject?.i18n?.entries.at(-1)).toEqual({ key: 'bye', values });
});

test('texts and list items are bound one by one', () => {
  const editor = anEditor({ widgets: [aWidget('lv_list')] })
    .run(bindWidgetTextKey, 'lv_list', 'title', 'a')
    .run(bindWidgetListTextKey, 'lv_list', 'listItems', 2, 'b');
  const keys = () => keysOf(editor.widget('lv_list'));
  expect(keys()).toEqual({ textKeys: { title: 'a' }, listTextKeys: { listItems: ['', '', 'b'] } });
  editor
    .run(bindWidgetTextKey, 'lv_list', 'title', '')
    .run(bindWidgetListTextKey, 'lv_list', 'listItems', 2, '');
  expect(keys()).toEqual({ textKeys: {}, listTextKeys: {} });
});

test('a text of another screen is bound and unbound with an undo step each', () => {
  const editor = editorWithTexts();
  const keys = () => keysOf(editor.state.kzProject?.screens[1]?.widgets[0]);
  const before = keys();
  const other = { screenId: 'b', widgetId: 'label' };

  editor.run(bindToNewTextKey, { ...other, field: 'text' }, 'Hi');
  const bound = { ...before, textKeys: { text: 'key_text_1' } };
  expect(keys()).toEqual(bound);
  expect(editor.state.kzProject?.i18n?.entries.at(-1)).toEqual({
    key: 'key_text_1',
    values: { en: 'Hi' },
  });
  editor.run(bindTextKey, { ...other, field: 'dropdownOptions', index: 1 }, '');
  expect(keys()).toEqual({ ...bound, listTextKeys: { rollerOptions: ['other'] } });

  editor.undo();
  expect(keys()).toEqual(bound);
  editor.run(renameTranslationEntry, 'hello', 'greeting').undo();
  expect(keys()?.textKeys).toEqual({ text: 'greeting' });
  editor.redo().redo();
  expect(keys()).toMatchObject({
    textKeys: { text: 'key_text_1' },
    listTextKeys: { rollerOptions: ['other'] },
  });
});

test('an import changes only what it has a text for, and can be taken back', () => {
  const editor = anEditor()
    .run(setTranslationValue, 'yes', 'en', 'Yes')
    .run(setTranslationValue, 'yes', 'de', 'Ja');
  const entries = () => editor.state.kzProject?.i18n?.entries;
  const former = entries() ?? [];
  const spiteful = Object.fromEntries([['__proto__', 'x']]);

  editor.run(importTranslations, [
    { key: '__proto__', values: spiteful },
    { key: 'yes', values: { de: '\uFFFD' } },
    { key: 'Yes', values: {} },
    { key: '__proto__', values: { en: 'A' } },
  ]);
  expect(JSON.stringify(entries())).toBe(
    '[{"key":"yes","values":{"en":"Yes","de":"\uFFFD"}},' +
      '{"key":"__proto__","values":{"__proto__":"x","en":"A"}},{"key":"Yes","values":{}}]',
  );
  expect(editor.run(replaceTranslationEntries, former).state.kzProject?.i18n?.entries).toBe(former);
});
