/*
 * Checks the tools for text styles and translations through an assistant that works on an editor
 * in memory. `call` gives the data of an answer and `refusal` the error, while `editor` shows the
 * state behind them and can undo. The tests share one project description, but `anOven` makes a
 * new assistant from it each time, so no change reaches another test. Several tests compare the
 * answer with the state, since a client relies on what the answer tells it.
 */
import { expect, test } from 'vitest';
import { anAssistant } from '../../testing/an-assistant.ts';
import { aProject, aWidget } from '../../testing/records.ts';

const languages = [
  { code: 'en', displayName: 'English' },
  { code: 'zh', displayName: '中文' },
];
/**
 * English is the fallback, and the one key has a text in both languages. The single storage medium
 * is there for the test of fonts that are read from a file.
 */
const kzProject = aProject({
  settings: { useMultiLanguage: true },
  i18n: {
    languages,
    fallbackLanguage: 'en',
    entries: [{ key: 'title', values: { en: 'Oven', zh: '烤箱' } }],
  },
  storageMedia: [{ id: 'sd', name: 'SD card', letter: '0', rootDir: '' }],
});
/**
 * The label has a fixed id, so that calls can name it in `widget`, `id` or `bind`.
 */
const anOven = () => anAssistant({ kzProject, widgets: [aWidget('lv_label', { id: 'label' })] });

// The operations of a call are applied in order. The first creates `Title`, so the second only
// adds a variant for `zh` to it. `Default` isn't reported as created, although the project has no
// list of typographies yet.
test('text styles are made and changed in one undo step', async () => {
  const assistant = anOven();
  expect(
    await assistant.call('typography_set', {
      operations: [
        { op: 'set', id: 'Title', size: 24, bpp: 4 },
        { op: 'set', id: 'Title', language: 'zh', size: 22 },
        { op: 'set', id: 'Default', fontFile: 'preset:Montserrat-Medium.ttf' },
        { op: 'set', id: 'Smooth', fontFile: 'preset:Montserrat-Medium.ttf', renderMode: 'vector' },
      ],
    }),
  ).toMatchObject({
    applied: true,
    changes: [
      { op: 'set', id: 'Title', created: true, set: ['size'] },
      { op: 'set', id: 'Title', language: 'zh', variantCreated: true, set: ['size'] },
      { op: 'set', id: 'Default', set: ['fontFile'] },
      { op: 'set', id: 'Smooth', created: true },
    ],
    // Only a converted font gets the letters that it lacks.
    warnings: [
      expect.stringMatching(/^"Smooth" uses preset:Montserrat-Medium.ttf, which has no/),
      expect.stringMatching(/^"Smooth" now differs in type/),
    ],
  });
  await assistant.call('widget_set_style', { id: 'label', styles: { text_font: 'Title' } });
  // The label still uses `Title` when that is removed. It must fall back to the default and not
  // keep a reference to a style that no longer exists.
  await assistant.call('typography_set', { operations: [{ op: 'remove', id: 'Title' }] });
  expect(assistant.editor.widget('label').styleChanges).toMatchObject([{ value: 'typo:Default' }]);
  assistant.editor.undo().undo();
  expect(assistant.editor.state.kzProject?.typographies).toBeUndefined();
});

// Extra characters belong to a variant, so they are reported one by one, and the entry without a
// language is the base variant. The answer to the change and a later listing must agree, because a
// client that sets these characters has to know the present ones.
test('who sets the extra characters of a font can read which it has', async () => {
  const assistant = anOven();
  const operations = [
    { op: 'set', id: 'Title', wildcardChars: '°' },
    { op: 'set', id: 'Title', language: 'zh', wildcardChars: '温', wildcardRanges: 'U+4E00' },
  ];
  const title = {
    id: 'Title',
    extraChars: [
      { wildcardChars: '°' },
      { language: 'zh', wildcardChars: '温', wildcardRanges: 'U+4E00' },
    ],
  };
  expect(await assistant.call('typography_set', { operations })).toMatchObject({
    typographies: [{ id: 'Default' }, title],
  });
  expect(await assistant.call('resource_list', { kind: 'typographies' })).toMatchObject({
    typographies: { items: [{ id: 'Default' }, title] },
  });
});

test('a font that is read from a file starts on the first medium', async () => {
  const assistant = anOven();
  const set = (fields: object) =>
    assistant.call('typography_set', { operations: [{ op: 'set', id: 'Default', ...fields }] });
  const stored = () => assistant.editor.state.kzProject?.typographies?.[0]?.variants[0];
  // No medium is named here, so `sd`, the only one of the project, is filled in.
  await set({ renderMode: 'vector', vectorSource: 'file', vectorPath: 'fonts/a.ttf' });
  expect(stored()).toMatchObject({ vectorMedia: 'sd', vectorPath: 'fonts/a.ttf' });
  // An empty medium clears the setting, and the path goes with it because it had a meaning only on
  // that medium.
  await set({ vectorMedia: '' });
  expect(stored()).toMatchObject({ vectorMedia: undefined, vectorPath: undefined });
  await set({ vectorSource: 'direct' });
  expect(stored()).toMatchObject({ renderMode: 'vector', vectorSource: 'direct' });
});

// The `.xbf` font can only be used as a bitmap. Setting it changes the render mode as well, and
// the answer lists those extra fields although the client sent just the font file.
test('an emWin font makes a text style a bitmap one, until it gets another font', async () => {
  const assets = { fonts: ['old.xbf', 'a.ttf'], images: [], videos: [] };
  const assistant = anAssistant({ kzProject: { ...kzProject, assets } });
  // Unlike the helper of the same name above, this one only builds the arguments, so they can go
  // to `call` as well as to `refusal`.
  const set = (fields: object) => ({ operations: [{ op: 'set', id: 'Default', ...fields }] });
  await assistant.call('typography_set', set({ fontFile: 'a.ttf', renderMode: 'vector' }));
  const [vector] = assistant.editor.state.kzProject?.typographies ?? [];
  expect(await assistant.call('typography_set', set({ fontFile: 'old.xbf' }))).toMatchObject({
    changes: [{ set: ['fontFile', 'renderMode', 'bitmapSource'] }],
    typographies: [{ renderMode: 'bitmap' }],
  });
  expect(await assistant.refusal('typography_set', set({ renderMode: 'vector' }))).toMatchObject({
    message: expect.stringContaining('"old.xbf" is a bitmap font'),
  });
  await assistant.call('typography_set', set({ fontFile: 'a.ttf', renderMode: 'vector' }));
  // Compares the whole list with the first vector style, so going to the bitmap font and back must
  // leave no setting of the bitmap behind.
  expect(assistant.editor.state.kzProject?.typographies).toEqual([vector]);
});

// Each row holds one operation and a part of its refusal. `DEFAULT` clashes with `Default` because
// both give the same C name. The range U+0 to U+2000 has 8193 characters, one more than the limit.
test.each<[operation: object, message: string]>([
  [{ op: 'set', id: 'DEFAULT' }, '"DEFAULT" maps to the same C name (UI_TYPO_DEFAULT)'],
  [{ op: 'set', id: 'A', language: 'fr' }, '"fr" is not a language of the project.'],
  [{ op: 'set', id: 'A', fontFile: 'b.ttf' }, 'font file "b.ttf" is not in the project.'],
  [{ op: 'set', id: 'A', vectorSource: 'file' }, 'only apply when renderMode is "vector".'],
  [{ op: 'set', id: 'A', wildcardRanges: 'U+0-U+2000' }, 'more than 8192 characters.'],
  [{ op: 'set', id: 'A', fallbackChar: 'ab' }, '"ab" is not a single character or a code point.'],
  [{ op: 'rename', id: 'Default', newId: 'B' }, '"Default" cannot be renamed.'],
  [{ op: 'remove', id: 'B' }, 'typography "B" does not exist.'],
])('%j is refused', async (operation, message) => {
  expect(await anOven().refusal('typography_set', { operations: [operation] })).toMatchObject({
    message: expect.stringContaining(message),
  });
});

// Each call starts from a new assistant, so the second doesn't build on the first. With `title` as
// the only key, its German text completes the language. The added key `ok` has just an English
// text, and that is enough for the warning.
test('a new language is called untranslated until every key has its text', async () => {
  const addGerman = (set: object[]) =>
    anOven().call('i18n_set_entries', {
      languages: { add: [{ code: 'de', displayName: 'Deutsch' }] },
      entries: { set },
    });
  const title = { key: 'title', values: { de: 'Herd' } };
  expect(await addGerman([title])).not.toHaveProperty('warnings');
  expect(await addGerman([title, { key: 'ok', values: { en: 'OK' } }])).toMatchObject({
    warnings: [expect.stringMatching(/^New languages have no translations yet/)],
  });
});

// The label gets its text through the key, so a translation can be too long although the widget
// itself hasn't changed. The warning names the screen, the widget and the language, as another
// language may fit well.
test('translations without room are named, with the language', async () => {
  const assistant = anOven();
  const set = [{ key: 'title', values: { en: 'Temperature of the upper heating element' } }];
  const bind = [{ widget: 'label', property: 'text', key: 'title' }];
  expect(await assistant.call('i18n_set_entries', { entries: { set }, bind })).toMatchObject({
    warnings: [expect.stringMatching(/^Screen "screen": label in language "en": "Temperature of/)],
  });
  const { elements } = (await assistant.call('canvas_describe')) as { elements: object[] };
  expect(elements).toMatchObject([{ text: 'Temperature of the upper heating element' }]);

  // German is added without any text. Changing only the English one must then still point out that
  // German shows the text of another language.
  const german = { add: [{ code: 'de', displayName: 'Deutsch' }] };
  await assistant.call('i18n_set_entries', { languages: german, enableMultiLanguage: true });
  const short = { entries: { set: [{ key: 'title', values: { en: 'Heat' } }] } };
  expect(await assistant.call('i18n_set_entries', short)).toMatchObject({
    warnings: ['Without a text in language "de", these show that of another one: title.'],
  });

  // The label's own text now begins with an icon, and the label is still bound to the key. Neither
  // new translation has that icon, so it would be lost on the screen.
  await assistant.call('widget_update', { id: 'label', properties: { text: '\uF015 Heat' } });
  const both = { entries: { set: [{ key: 'title', values: { en: 'Heat', de: 'Heizen' } }] } };
  expect(await assistant.call('i18n_set_entries', both)).toMatchObject({
    warnings: [expect.stringMatching(/lack the icon that these begin with: label\./)],
  });
});

// The answer counts one new key, one changed key and one binding. Only `Oven` is listed as
// overwritten: the German text had no forerunner, and the Chinese one isn't touched.
test('a translation is made, changed and shown, and what it replaced is told', async () => {
  const assistant = anOven();
  const args = {
    languages: { add: [{ code: 'de', displayName: 'Deutsch' }], fallback: 'de' },
    entries: {
      set: [
        { key: 'title', values: { en: 'Stove', de: 'Herd' } },
        { key: 'ok', values: { en: 'OK' } },
      ],
    },
    bind: [{ widget: 'label', property: 'text', key: 'ok' }],
  };
  const answer = {
    changed: true,
    changes: { languagesAdded: 1, entriesCreated: 1, entriesUpdated: 1, bindings: 1 },
    fallbackLanguage: 'de',
    entryCount: 2,
    overwritten: [{ key: 'title', language: 'en', previous: 'Oven' }],
  };
  const before = assistant.editor.state;
  // A dry run gives the same answer as the real call but must leave the state as it was.
  expect(await assistant.call('i18n_set_entries', { ...args, dryRun: true })).toMatchObject(answer);
  expect(assistant.editor.state).toEqual(before);
  expect(await assistant.call('i18n_set_entries', args)).toMatchObject(answer);
  expect(assistant.editor.widget('label').textKeys).toEqual({ text: 'ok' });
  // The undo takes back the binding of the label. The next call still finds German and the key
  // `ok`, so these outlast it.
  assistant.editor.undo();
  expect(assistant.editor.widget('label').textKeys).toBeUndefined();

  // German loses one text, `Herd`, as `ok` never had a German one. The answer names `en` as the
  // fallback although `zh` stands first in the new order.
  expect(
    await assistant.call('i18n_set_entries', {
      languages: { remove: ['de'], order: ['zh', 'en'] },
      entries: { rename: [{ from: 'title', to: 'heading' }], remove: ['ok'] },
    }),
  ).toMatchObject({
    languages: [{ code: 'zh' }, { code: 'en' }],
    fallbackLanguage: 'en',
    removedEntries: [{ key: 'ok', values: { en: 'OK' } }],
    removedLanguages: [{ code: 'de', deletedTexts: 1 }],
  });
});

// Removing a key that is in use is allowed, but the answer must name the place that showed it. The
// dry run tells the same beforehand, while the client can still decide against it.
test('who removes a key learns which texts showed it', async () => {
  const assistant = anOven();
  const bind = [{ widget: 'label', property: 'text', key: 'title' }];
  await assistant.call('i18n_set_entries', { bind });
  const args = { entries: { remove: ['title'] } };
  const told = { warnings: [expect.stringMatching(/^Key "title" was in use: screen › \w+\./)] };
  expect(await assistant.call('i18n_set_entries', { ...args, dryRun: true })).toMatchObject(told);
  expect(await assistant.call('i18n_set_entries', args)).toMatchObject(told);
});

// Names are compared more loosely than they are written. `ZH` clashes with `zh` over the C name, `
// english` with `English` despite the space and the case, and `Title` with `title`. An `order`
// must name both languages, so `en` alone isn't enough.
test.each<[args: object, message: string]>([
  [{ languages: { add: [{ code: 'ZH', displayName: 'x' }] } }, 'same C name (ORV_LANG_ZH)'],
  [{ languages: { add: [{ code: 'de', displayName: ' english' }] } }, 'already called "english"'],
  [{ languages: { remove: ['en', 'zh'] } }, 'The last language cannot be removed.'],
  [{ languages: { order: ['en'] } }, 'must list every language exactly once.'],
  [{ entries: { set: [{ key: 'a', values: { fr: '' } }] } }, 'language "fr" does not exist.'],
  [{ entries: { set: [{ key: 'Title', values: {} }] } }, 'the existing key "title".'],
  [
    { bind: [{ widget: 'label', property: 'long_mode', key: 'title' }] },
    'no translatable property',
  ],
])('%j is refused as a whole', async (args, message) => {
  expect(await anOven().refusal('i18n_set_entries', args)).toMatchObject({
    message: expect.stringContaining(message),
  });
});
