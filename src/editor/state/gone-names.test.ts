import { expect, onTestFinished, test, vi } from 'vitest';
import type { Api } from '../../bridge/api.ts';
import type { ComponentDef } from '../../model/components/component-def.ts';
import type { Screen } from '../../model/project/screen.ts';
import { anEditor, type TestEditor } from '../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { removeLanguage } from './actions/languages.ts';
import { updateMacro } from './actions/macros.ts';
import { renameWidget } from './actions/renaming.ts';
import { setTranslationValue } from './actions/translations.ts';
import { renameTypography } from './actions/typographies.ts';
import { findGoneNames, type GoneName } from './gone-names.ts';

const content = `void show(void) { home_t *ui = home_get(&ui_manager); hide(ui->ok); }
bool ui_app_home(uint16_t obj_id) { return obj_id == ID_home_ok; }
void go(void) { kz54_load_screen("home", LV_SCR_LOAD_ANIM_NONE, 0, 0, true); }
void stop(menu_t *ui) { lv_timer_pause(ui->timers.tick); puts("home"); int home = 0; }
void press(home_t *ui) {
  click(ui->ok);
  click(ui_manager.home.ok);
}
`;

const customCode = 'lv_scr_load(home_get(&ui_manager)->obj);';
const actions = [{ id: '1', type: 'custom-code', customCode }] as const;
const tick = { id: 'tick', varName: 'tick', periodMs: 100, autoStart: true, actions };
const home = aScreen({ id: 'home', name: 'home', widgets: [aWidget('lv_btn', { id: 'ok' })] });
const menu = aScreen({ id: 'menu', name: 'menu', timers: [tick] });

const stateWith = (...screens: readonly Screen[]) =>
  anEditor({ projectFilePath: '/demo/demo.kzlvgl', kzProject: aProject({ screens }) }).state;

const usesOfHome = [
  'menu › tick (lv_timer_cb_t)',
  ...[1, 2, 3, 5, 7].map((line) => `custom/own.c:${line}`),
].join(', ');

test.each<[string, readonly Screen[], Record<string, string>]>([
  ['a renamed screen', [{ ...home, name: 'main' }, menu], { home: usesOfHome }],
  ['a deleted screen', [menu], { home: usesOfHome, ok: 'custom/own.c:1, custom/own.c:6' }],
  [
    'a renamed timer',
    [home, { ...menu, timers: [{ ...tick, varName: 'beat' }] }],
    { tick: 'custom/own.c:4' },
  ],
  [
    'a deleted widget',
    [{ ...home, widgets: [] }, menu],
    { ok: [1, 2, 6, 7].map((line) => `custom/own.c:${line}`).join(', ') },
  ],
])('own code that still names %s is found', async (_, screens, expected) => {
  withOwnCode(content);
  const gone = await findGoneNames(stateWith(home, menu), stateWith(...screens));
  expect(Object.fromEntries(gone.map(({ name, places }) => [name, places]))).toEqual(expected);
});

test('own code that still names a component, its trigger, a translation or a timer is found', async () => {
  withOwnCode(`void show(ui_comp_card_t *card) { set(translate(KEY_TITLE)); }
bool tap(uint16_t id) { return id == ID_home_first_tapped; }
void go(void) { ui_timer_title_start(); }
`);
  const button = aWidget('lv_btn', { id: 'b' });
  const card = (name: string, triggerName: string) => ({
    id: 'card',
    name,
    w: 100,
    h: 50,
    widgets: [button],
    triggers: [{ id: 't', name: triggerName, widgetId: 'b', code: 'LV_EVENT_CLICKED' }],
  });
  const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', triggerId: 't', actions }];
  const first = aWidget('ui_component', { id: 'first', componentId: 'card', events });
  const stateOf = (component: ComponentDef, key: string) => {
    const i18n = { languages: [{ code: 'en', displayName: 'en' }], entries: [{ key, values: {} }] };
    const screens = [aScreen({ name: 'home', widgets: [first] })];
    const kzProject = aProject({
      screens,
      components: [component],
      i18n,
      timers: [{ ...tick, varName: key }],
    });
    return anEditor({ projectFilePath: '/demo/demo.kzlvgl', kzProject }).state;
  };
  const before = stateOf(card('Card', 'tapped'), 'title');
  expect(await findGoneNames(before, stateOf(card('Tile', 'chosen'), 'heading'))).toEqual([
    { name: 'Card', places: 'custom/own.c:1' },
    { name: 'title', places: 'custom/own.c:1, custom/own.c:3' },
    { name: 'ID_home_first_tapped', places: 'custom/own.c:2' },
  ]);
});

test.each<[string, (editor: TestEditor) => unknown, GoneName[]]>([
  [
    'a removed language',
    (editor) => editor.run(removeLanguage, 'de'),
    [{ name: 'ORV_LANG_DE', places: 'ok (LV_EVENT_CLICKED), custom/own.c:1' }],
  ],
  [
    'a renamed typography',
    (editor) => editor.run(renameTypography, 'Title', 'Heading'),
    [{ name: 'Title', places: 'custom/own.c:2, custom/own.c:3' }],
  ],
  [
    'a renamed macro',
    (editor) => editor.run(updateMacro, 0, { name: 'HOTTEST' }),
    [{ name: 'MAX_TEMP', places: 'custom/own.c:4' }],
  ],
  [
    'a renamed widget whose name another screen has as well',
    (editor) => editor.run(renameWidget, 'ok', 'yes'),
    [{ name: 'ok', places: 'custom/own.c:5, custom/own.c:6' }],
  ],
  ['nothing that has changed', (editor) => editor.run(setTranslationValue, 'a', 'de', 'A'), []],
])('own code that still names %s is found', async (_, edit, expected) => {
  withOwnCode(`ui_set_language(ORV_LANG_DE);
set_font(UI_FONT_TITLE);
set_font(ui_typo_font(UI_TYPO_TITLE));
int limit = MAX_TEMP;
hide(ui->home.ok);
if (id == ID_home_ok) hide(ui->ok);
`);
  const setGerman = { id: '1', type: 'custom-code', customCode: 'f(ORV_LANG_DE);' } as const;
  const events = [{ id: '1', code: 'LV_EVENT_CLICKED', actions: [setGerman] }];
  const ok = aWidget('lv_btn', { id: 'ok', events });
  const kzProject = aProject({
    screens: [
      aScreen({ name: 'home', widgets: [ok] }),
      aScreen({
        id: 'menu',
        name: 'menu',
        widgets: [aWidget('lv_btn', { id: '2', varName: 'ok' })],
      }),
    ],
    i18n: { languages: ['en', 'de'].map((code) => ({ code, displayName: code })), entries: [] },
    typographies: [{ id: 'Title', variants: [] }],
    macros: [{ name: 'MAX_TEMP', value: '90', kind: 'user' }],
  });
  const editor = anEditor({ projectFilePath: '/demo/demo.kzlvgl', kzProject });
  const before = editor.state;
  edit(editor);
  expect(editor.state.kzProject).not.toBe(before.kzProject);
  expect(await findGoneNames(before, editor.state)).toEqual(expected);
});

function withOwnCode(content: string): void {
  const files = [{ relativePath: 'custom/own.c', content }];
  vi.stubGlobal('api', { codegenReadCustomFiles: async () => files } satisfies Partial<Api>);
  onTestFinished(() => void vi.unstubAllGlobals());
}
