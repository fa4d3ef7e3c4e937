import { expect, test } from 'vitest';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { InstanceOverride } from '../../../model/components/instance-override.ts';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { aBuild } from '../../../testing/generated-code.ts';
import { aProject, aWidget } from '../../../testing/records.ts';
import { noFonts, noImages } from '../build-context.ts';
import { emitLanguageUpdate } from '../languages/language-update.ts';
import { emitWidgetTree } from '../widgets/emit-widget-tree.ts';
import { emitDropdownListStyleCallbacks } from '../widgets/lv_dropdown.ts';
import { withOverriddenWidgets } from './overridden-widgets.ts';

const style = (property: string, value: StyleValue, part = 'main') => ({
  property,
  part,
  state: 'default',
  value,
});

const card: ComponentDef = {
  id: 'card',
  name: 'Card',
  w: 200,
  h: 100,
  widgets: [
    aWidget('lv_label', {
      id: 'title',
      y: 5,
      properties: { text: 'Room' },
      textKeys: { text: 'room' },
      styleChanges: [style('text_font', 'typo:Title')],
    }),
    aWidget('lv_btn', { id: 'go', children: [aWidget('lv_img', { id: 'icon' })] }),
    aWidget('lv_btn', { id: 'skip', properties: { text_mode: 'DOT' } }),
    aWidget('lv_dropdown', { id: 'mode' }),
    aWidget('lv_spinbox', { id: 'count', hidden: true }),
    aWidget('lv_img', { id: 'photo', properties: { src: 'a.png' } }),
    aWidget('lv_slider', { id: 'level', flags: ['clickable'] }),
  ],
};

const project = aProject({
  components: [card],
  settings: { useMultiLanguage: true },
  typographies: [
    {
      id: 'Title',
      variants: ['', 'de'].map((language) => ({ language, fontFile: 'x.ttf', size: 20 })),
    },
  ],
  i18n: {
    languages: [
      { code: 'en', displayName: 'English' },
      { code: 'de', displayName: 'Deutsch', imageOverrides: { 'a.png': 'de.png' } },
    ],
    entries: ['room', 'kitchen'].map((key) => ({ key, values: { en: key } })),
  },
});

const build = aBuild(project, {
  images: {
    ...noImages,
    imageNameByPath: new Map(['a', 'b', 'de'].map((name) => [`${name}.png`, `img_${name}`])),
  },
  fonts: { ...noFonts, fontNameByKey: new Map([['typo:Title', 'font_title']]) },
});

const anInstance = (fields: Partial<WidgetNode> = {}) =>
  aWidget('ui_component', { id: 'mine', componentId: 'card', w: 200, h: 100, ...fields });

test('an instance is made by the function of its component, at its own place', () => {
  const create = [
    'ui_comp_card_create(scr->obj, &scr->mine);',
    'lv_obj_set_pos(scr->mine.obj, 0, 0);',
  ];
  expect(emitWidgetTree(anInstance(), build)).toEqual(create);
  const wider = anInstance({ w: 201, hidden: true, styleChanges: [style('radius', 5)] });
  expect(emitWidgetTree(wider, build)).toEqual([
    ...create,
    'lv_obj_set_size(scr->mine.obj, 201, 100);',
    'lv_obj_add_flag(scr->mine.obj, LV_OBJ_FLAG_HIDDEN);',
    'lv_obj_set_style_radius(scr->mine.obj, 5, LV_PART_MAIN | LV_STATE_DEFAULT);',
  ]);
  expect(emitWidgetTree(anInstance({ componentId: '*/' }), build)).toEqual([
    '/* TODO: component "* /" of instance mine was not found, nothing generated */',
  ]);
});

const titleFont = [
  'LV_FONT_DECLARE(font_title);',
  'lv_obj_set_style_text_font(scr->mine.title, &font_title, LV_PART_MAIN | LV_STATE_DEFAULT);',
];

const buttons = ['scr->mine.count_dec_btn', 'scr->mine.count_inc_btn'];

test.each<[string, InstanceOverride, string[]]>([
  ['title', { y: 7 }, ['lv_obj_set_x(scr->mine.title, 0);', 'lv_obj_set_y(scr->mine.title, 7);']],
  ['title', { properties: { text: 'Hall' }, textKeys: { text: '' } }, [setTitle('"Hall"')]],
  ['title', { textKeys: { text: 'kitchen' } }, [setTitle('orv_get_translation(KEY_KITCHEN)')]],
  // The typography decides over the size.
  ['title', { styleChanges: [style('font_size', 32)] }, titleFont],
  [
    'go',
    { properties: { text: 'Go' } },
    [
      'if (lv_obj_get_child_cnt(scr->mine.go) == 1) lv_obj_center(lv_label_create(scr->mine.go));',
      'lv_label_set_text(lv_obj_get_child(scr->mine.go, 1), "Go");',
    ],
  ],
  // The component has made no label that could follow the size.
  [
    'skip',
    { w: 90, properties: { text: 'Skip' } },
    [
      'lv_obj_set_width(scr->mine.skip, 90);',
      'if (lv_obj_get_child_cnt(scr->mine.skip) == 0) lv_obj_center(lv_label_create(scr->mine.skip));',
      'lv_label_set_text(lv_obj_get_child(scr->mine.skip, 0), "Skip");',
    ],
  ],
  [
    'count',
    { hidden: false },
    ['scr->mine.count', ...buttons].map(
      (object) => `lv_obj_clear_flag(${object}, LV_OBJ_FLAG_HIDDEN);`,
    ),
  ],
  [
    'photo',
    { properties: { src: 'b.png' } },
    ['LV_IMG_DECLARE(img_b);', 'lv_img_set_src(scr->mine.photo, &img_b);'],
  ],
  [
    'level',
    { properties: { value: 40, min: 5 }, flags: ['checkable'] },
    [
      'lv_slider_set_value(scr->mine.level, 40, LV_ANIM_ON);',
      'lv_obj_add_flag(scr->mine.level, LV_OBJ_FLAG_CHECKABLE);',
      'lv_obj_clear_flag(scr->mine.level, LV_OBJ_FLAG_CLICKABLE);',
    ],
  ],
  ['gone', { x: 1 }, []],
])('an instance changes its %s: %o', (id, override, expected) => {
  const instance = anInstance({ componentOverrides: { [id]: override } });
  expect(emitWidgetTree(instance, build).slice(2)).toEqual(expected);
});

function setTitle(text: string) {
  return `lv_label_set_text(scr->mine.title, ${text});`;
}

test('an instance has a list style of its own for a dropdown', () => {
  const mode = { styleChanges: [style('radius', 3, 'list')] };
  const instance = anInstance({ componentOverrides: { mode } });
  expect(emitWidgetTree(instance, build).at(-1)).toBe(
    'lv_obj_add_event_cb(scr->mine.mode, mine__mode_list_style_cb, LV_EVENT_READY, NULL);',
  );
  const callbacks = emitDropdownListStyleCallbacks(withOverriddenWidgets([instance], build), build);
  expect(callbacks).toHaveLength(1);
  expect(callbacks[0]).toContain('static void mine__mode_list_style_cb(');
});

test('in another language an instance keeps what it has in place of its component', () => {
  const componentOverrides = {
    title: {
      properties: { text: 'Hall' },
      textKeys: { text: '' },
      styleChanges: [style('text_font', 'gone.ttf')],
    },
    photo: { properties: { src: 'b.png' } },
    level: { properties: { value: 40 } },
  };
  const { lines, imageDeclares } = emitLanguageUpdate([anInstance({ componentOverrides })], build);
  expect(lines.slice(0, 2)).toEqual([
    'ui_comp_card_update_language(&scr->mine, lang);',
    setTitle('"Hall"'),
  ]);
  expect(lines.at(-2)).toBe('lv_img_set_src(scr->mine.photo, &img_b);');
  expect(imageDeclares).toEqual(['img_b']);
  const cleared = anInstance({ componentOverrides: { photo: { properties: { src: '' } } } });
  expect(emitLanguageUpdate([cleared], build).lines.at(-2)).toBe(
    'lv_img_set_src(scr->mine.photo, " ");',
  );
});
