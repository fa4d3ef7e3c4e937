/*
 * Builds whole designs and has gcc compile their C, where an empty string from compilerMessages
 * means that gcc had no complaint. The designs carry texts and names that could break C: quotes,
 * comment ends, line breaks and the names of headers.
 */
import { expect } from 'vitest';
import { newProject } from '../model/project/new-project.ts';
import { compilerMessages, testWithGcc } from '../testing/compile-c.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';

const home = aScreen({ id: 'home', name: 'main_home' });

const button = aWidget('lv_btn', { id: 'ok', properties: { text: 'OK' } });

testWithGcc('a design compiles without a warning', () => {
  const texts = ['lv_label', 'lv_checkbox', 'lv_textarea', 'lv_span'].map((type) =>
    aWidget(type, { properties: { text: 'Say "hello" */' }, textKeys: { text: 'a.b' } }),
  );
  const keyboard = aWidget('lv_keyboard', { properties: { target_textarea: 'lv_textarea' } });
  const controls = aWidget('lv_obj', {
    children: [button, aWidget('lv_slider'), aWidget('lv_switch')],
  });
  // The line break in LIMIT would cut its #define short and leave a stray 1 on the next line.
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
  // The names string and clock resemble C's own string.h and time functions, and home_event.h is
  // both the event header of home and the main header of home_event.
  const names = ['theme', 'ui_util', 'string', 'clock', 'home', 'home_event'];
  const screens = names.map((name) => aScreen({ id: name, name, widgets: [button] }));
  // One C file includes the headers of all six screens. If two of them shared an include guard,
  // the second would be skipped and the calls below would lack their declarations.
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
  const project = aProject({
    screens: [{ ...home, name: '1st screen', widgets: [{ ...button, varName: 'ok; int x' }] }],
  });
  expect(compilerMessages(project, { isPreview: true })).toBe('');
  // The same name that a preview tolerates must stop a product, with an error that quotes it.
  expect(() => compilerMessages(project)).toThrow('ok; int x');
});
