import { expect, test } from 'vitest';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aBuild } from '../../../testing/generated-code.ts';
import { aProject, aWidget } from '../../../testing/records.ts';
import { noImages } from '../build-context.ts';
import { emitLanguageUpdate } from './language-update.ts';

const long = 'x'.repeat(300);
const texts: Readonly<Record<string, string>> = {
  yes: 'Ja',
  'a.b': '1',
  'a-b': '2',
  none: '',
  long,
};

const project = aProject({
  typographies: [
    { id: 'Latin', variants: [{ language: '', fontFile: 'a.ttf', size: 14 }] },
    { id: 'Chinese', variants: [{ language: 'zh-CN', fontFile: 'b.ttf', size: 14 }] },
  ],
  settings: { useMultiLanguage: true },
  i18n: {
    languages: ['en', 'zh-CN', 'zh_cn'].map((code) => ({
      code,
      displayName: code,
      ...(code === 'zh_cn' && { imageOverrides: { 'a.png': 'b.png' } }),
    })),
    entries: Object.entries(texts).map(([key, en]) => ({ key, values: { en } })),
  },
});
const images = {
  ...noImages,
  imageNameByPath: new Map([
    ['a.png', 'img_a'],
    ['b.png\n100x40\nTILE', 'img_b_tile'],
  ]),
};

/** Without the last line, which is the same for all. */
function updateLines(type: string, fields: Partial<WidgetNode>) {
  const widget = aWidget(type, { id: 'a', ...fields });
  return emitLanguageUpdate([widget], aBuild(project, { images })).lines.slice(0, -1);
}

const choosesLanguage: EventBinding = {
  id: 'e',
  code: 'LV_EVENT_VALUE_CHANGED',
  actions: [{ id: 'a', type: 'switch-language', languageMode: 'follow-target' }],
};

const yes = 'orv_get_translation(KEY_YES)';

test.each<[string, Partial<WidgetNode>, string[]]>([
  ['lv_label', { textKeys: { text: 'yes' } }, [`lv_label_set_text(scr->a, ${yes});`]],
  // One name in C, but two keys.
  [
    'lv_label',
    { textKeys: { text: 'a-b' } },
    ['lv_label_set_text(scr->a, orv_get_translation(KEY_A_B_2));'],
  ],
  ['lv_label', { textKeys: { text: 'deleted' } }, []],
  ['lv_dropdown', { events: [choosesLanguage] }, ['lv_dropdown_set_selected(scr->a, lang);']],
  [
    'lv_roller',
    { events: [choosesLanguage] },
    ['lv_roller_set_selected(scr->a, lang, LV_ANIM_OFF);'],
  ],
  [
    'lv_btn',
    { properties: { text: 'Yes' }, textKeys: { text: 'yes' } },
    [
      'if (lv_obj_get_child_cnt(scr->a) > 0)',
      `    lv_label_set_text(lv_obj_get_child(scr->a, 0), ${yes});`,
    ],
  ],
  // It was made without a label, so its first child may be anything.
  ['lv_btn', { textKeys: { text: 'yes' }, children: [aWidget('lv_img')] }, []],
  [
    'lv_tabview',
    {
      tabPages: [' ', 'Yes', 'No'].map((name) => ({ id: name, name, content: '' })),
      listTextKeys: { tabPages: ['yes', '', 'yes'], tabPageContents: ['yes', 'yes'] },
    },
    [`lv_tabview_rename_tab(scr->a, 1, ${yes});`],
  ],
  // The blank one is never made.
  ['lv_menu', { menuItems: ['', 'b'], listTextKeys: { menuItems: ['yes'] } }, []],
  // The product may show measured values in the other cells.
  [
    'lv_table',
    { tableCells: [['No'], ['Yes', '']], listTextKeys: { tableCells: ['', 'yes', 'yes'] } },
    [`lv_table_set_cell_value(scr->a, 1, 0, ${yes});`],
  ],
  [
    'lv_span',
    { spanItems: ['Latin', 'Chinese'].map((id) => ({ text: id, font: `typo:${id}` })) },
    [
      'lv_style_set_text_font(&lv_spangroup_get_child(scr->a, 1)->style, ui_typo_font_lang(UI_TYPO_CHINESE, lang));',
      'lv_spangroup_refr_mode(scr->a);',
    ],
  ],
  [
    'lv_btn',
    { properties: { text: 'Yes', text_mode: 'DOT' }, textKeys: { text: 'yes' } },
    [
      'if (lv_obj_get_child_cnt(scr->a) > 0) {',
      '    lv_label_set_long_mode(lv_obj_get_child(scr->a, 0), LV_LABEL_LONG_WRAP);',
      `    lv_label_set_text(lv_obj_get_child(scr->a, 0), ${yes});`,
      '    lv_obj_update_layout(lv_obj_get_child(scr->a, 0));',
      '    lv_label_set_long_mode(lv_obj_get_child(scr->a, 0), LV_LABEL_LONG_DOT);',
      '}',
    ],
  ],
  [
    'lv_img',
    { properties: { src: 'a.png', fill_mode: 'TILE' } },
    [
      'switch (lang) {',
      '    case ORV_LANG_ZH_CN_2: lv_img_set_src(scr->a, &img_b_tile); break;',
      '    default: lv_img_set_src(scr->a, &img_a); break;',
      '}',
    ],
  ],
])('%s with %o', (type, fields, expected) => {
  expect(updateLines(type, fields)).toEqual(expected);
});

test('buttons without a text are left out, since an empty text would end the map', () => {
  const fields = {
    btnMatrixMap: [['Yes', ' '], [''], ['No']],
    listTextKeys: { btnMatrixMap: ['yes', 'yes', 'yes', 'none'] },
  };
  expect(updateLines('lv_btnmatrix', fields)).toEqual([
    '{',
    '    static const char *a_map_lang[4];',
    `    a_map_lang[0] = ${yes};`,
    '    a_map_lang[1] = "\\n";',
    '    a_map_lang[2] = "No";',
    '    a_map_lang[3] = "";',
    '    lv_btnmatrix_set_map(scr->a, a_map_lang);',
    '}',
  ]);
});

test('a roller keeps its mode and its option, and has room for long texts', () => {
  const fields = {
    properties: { mode: 'INFINITE' },
    rollerOptions: ['Ä', 'long'],
    listTextKeys: { rollerOptions: ['', 'long'] },
  };
  const lines = updateLines('lv_roller', fields);
  expect(lines[1]).toBe(`    static char a_opts[${'Ä\n'.length + 1 + long.length + 1}];`);
  expect(lines.slice(-3)).toEqual([
    '    lv_roller_set_options(scr->a, a_opts, LV_ROLLER_MODE_INFINITE);',
    '    lv_roller_set_selected(scr->a, a_opts_sel, LV_ANIM_OFF);',
    '}',
  ]);
});

test('a message box that is gone is left alone, with all that lay in it', () => {
  const label = aWidget('lv_label', { textKeys: { text: 'yes' } });
  expect(updateLines('lv_msgbox', { children: [label] })).toEqual([
    'if (scr->a) {',
    `    lv_label_set_text(scr->lv_label, ${yes});`,
    '}',
  ]);
});

test('a product with one language has nothing to update', () => {
  const label = aWidget('lv_label', { textKeys: { text: 'yes' } });
  const build = aBuild({ ...project, settings: { useMultiLanguage: false } });
  expect(emitLanguageUpdate([label], build).lines).toEqual([]);
});

test('an event for opening the list hears nothing of a new language', () => {
  const opensAgain = (code: string) => {
    const events = [{ ...choosesLanguage, code }];
    const options = { dropdownOptions: ['Yes'], listTextKeys: { dropdownOptions: ['yes'] } };
    return updateLines('lv_dropdown', { events, ...options })
      .join('')
      .includes('lv_dropdown_open(');
  };
  expect(['LV_EVENT_CLICKED', 'LV_EVENT_READY', 'LV_EVENT_ALL'].map(opensAgain)).toEqual([
    true,
    false,
    false,
  ]);
});
