/*
 * Checks which files a design gives, in which order and with which line ends, and then has gcc
 * compile the C of harder designs. The first tests look at paths and contents alone; those with
 * testWithGcc expect an empty string from compilerMessages, or an error for a name that a product
 * can't have.
 */
import { expect, test } from 'vitest';
import { newProject } from '../model/project/new-project.ts';
import { compilerMessages, testWithGcc } from '../testing/compile-c.ts';
import { buildInputs } from '../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { buildAllFiles, buildScreenFiles } from './build-all-files.ts';

const pathsOf = (files: ReturnType<typeof buildAllFiles>) => files.map((file) => file.relativePath);

const home = aScreen({ id: 'home', name: 'main_home' });

test('an empty project has the files that all have', () => {
  // The order counts as well: toEqual compares the lists place by place. The screen's folder drops
  // the underscore of main_home, its files keep it.
  expect(pathsOf(buildAllFiles(buildInputs(aProject({ screens: [home] }))))).toEqual([
    'simulator/lv_conf_custom.h',
    'generated/ui_objects.h',
    'generated/ui_ids.h',
    'generated/ui_init.h',
    'generated/ui_init.c',
    'generated/ui_util.h',
    'generated/ui_util.c',
    'generated/config/ui_config.h',
    'generated/lang/orv_lang.h',
    'generated/lang/orv_lang.c',
    'generated/lang/font_list.h',
    'generated/lang/font_list.c',
    'generated/theme/theme.h',
    'generated/theme/theme.c',
    'generated/theme/theme_registry.h',
    'generated/screens/event.h',
    'generated/screens/event.c',
    'generated/screens/mainhome/main_home.h',
    'generated/screens/mainhome/main_home.c',
    'generated/screens/mainhome/main_home_event.h',
    'generated/screens/mainhome/main_home_event.c',
    'custom/gui_app.h',
    'custom/gui_app.c',
  ]);
});

test("one screen comes with the user's code, which stays as it is", () => {
  // The user's gui_app.c takes the place of the generated one, while gui_app.h, which isn't given
  // here, is still generated.
  const customFiles = ['extra/motor.c', 'gui_app.c'].map((name) => ({
    relativePath: `custom/${name}`,
    content: 'mine',
  }));
  // Both screens belong in the folder mainhome, so the folder alone can't tell whose files are
  // wanted.
  const project = aProject({ screens: [home, aScreen({ id: 'other', name: 'mainhome' })] });
  const files = buildScreenFiles(buildInputs(project, { customFiles }), 'main_home');
  expect(pathsOf(files)).toEqual([
    'generated/screens/mainhome/main_home.h',
    'generated/screens/mainhome/main_home.c',
    'generated/screens/mainhome/main_home_event.h',
    'generated/screens/mainhome/main_home_event.c',
    'custom/gui_app.h',
    'custom/gui_app.c',
    'custom/extra/motor.c',
  ]);
  expect(files.slice(-2).map((file) => file.content)).toEqual(['mine', 'mine']);
});

test('lines end as on Windows, only the last one of a file does not', () => {
  const [header] = buildScreenFiles(buildInputs(aProject({ screens: [home] })), 'main_home');
  // The match is greedy and [^] also takes line breaks, so all that stands before the last #ifndef
  // is cut off and not checked.
  const code = header?.content.replace(/^[^]*(?=#ifndef)/, '');
  // The \r is optional, so that a bare \n is found too and shows up in the set below.
  const lineEnds = code?.match(/\r?\n/g) ?? [];
  expect(lineEnds.at(-1)).toBe('\n');
  // A header with a single line end fails as well, since its set would be empty.
  expect(new Set(lineEnds.slice(0, -1))).toEqual(new Set(['\r\n']));
});

test('an event of a widget that LVGL lacks is not wired', () => {
  const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', actions: [] }];
  const screen = { ...home, widgets: [aWidget('lv_scale', { id: 'gauge', events })] };
  const files = buildScreenFiles(buildInputs(aProject({ screens: [screen] })), 'main_home');
  // Events are wired by code that runs after the screen is made, when the pointer of such a widget
  // is still NULL. So gauge may appear in the screen's own C file, but not in its event files.
  expect(
    files.filter((file) => file.content.includes('gauge')).map((file) => file.relativePath),
  ).toEqual(['generated/screens/mainhome/main_home.c']);
});

const button = aWidget('lv_btn', { id: 'ok', properties: { text: 'OK' } });

testWithGcc('a design compiles without a warning', () => {
  const texts = ['lv_label', 'lv_checkbox', 'lv_textarea', 'lv_span'].map((type) =>
    aWidget(type, { properties: { text: 'Say "hello" */' }, textKeys: { text: 'a.b' } }),
  );
  const keyboard = aWidget('lv_keyboard', { properties: { target_textarea: 'lv_textarea' } });
  // The button, slider and switch are children, so the code for nested widgets gets compiled along
  // with that for widgets directly on the screen.
  const controls = aWidget('lv_obj', {
    children: [button, aWidget('lv_slider'), aWidget('lv_switch')],
  });
  const project = aProject({
    screens: [
      { ...home, widgets: [controls, ...texts, keyboard] },
      aScreen({
        id: 'settings',
        name: 'settings',
        backgroundGradDir: 'VER',
        flags: ['scrollable'],
      }),
    ],
    macros: [{ name: 'LIMIT', value: '1 +\n1', kind: 'user' }],
    i18n: {
      languages: ['en', 'zh-CN'].map((code) => ({ code, displayName: code })),
      // One name in C, but two keys.
      entries: ['a.b', 'a_b'].map((key) => ({ key, values: { en: 'x' } })),
    },
  });
  expect(compilerMessages(project)).toBe('');
  expect(
    compilerMessages({
      ...newProject({ name: 'demo */', createdWithVersion: '1.0.0' }),
      screens: [],
    }),
  ).toBe('');
});

testWithGcc('screens may be called like headers', () => {
  // A screen called theme has a theme.h of its own beside generated/theme/theme.h, and ui_util
  // likewise, so an include must find the right one of two.
  const names = ['theme', 'ui_util', 'string', 'clock', 'home', 'home_event'];
  const screens = names.map((name) => aScreen({ id: name, name, widgets: [button] }));
  // Calling the functions of each screen shows that both its headers were really read: a header
  // skipped for a guard it shares leaves them undeclared.
  const customFiles = [
    {
      relativePath: 'custom/all.c',
      content: names
        .map(
          (name) => `#include "../generated/screens/${name.replaceAll('_', '')}/${name}.h"
#include "../generated/screens/${name.replaceAll('_', '')}/${name}_event.h"
void create_${name}(void) { ${name}_create(0); ${name}_register_events(0); }
`,
        )
        .join(''),
    },
  ];
  expect(compilerMessages(aProject({ screens }), { customFiles })).toBe('');
});

testWithGcc('a preview compiles whatever its objects are called, and a product is refused', () => {
  // Neither name is a C identifier: one begins with a digit and has a blank, and the other would
  // end a declaration and begin a second.
  const project = aProject({
    screens: [{ ...home, name: '1st screen', widgets: [{ ...button, varName: 'ok; int x' }] }],
  });
  expect(compilerMessages(project, { isPreview: true })).toBe('');
  // The call is wrapped in a function because toThrow has to run it itself to catch the error.
  expect(() => compilerMessages(project)).toThrow('ok; int x');
});
