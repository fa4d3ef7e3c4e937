/*
 * Checks what a new project contains, first with the bare minimum of choices and then with a
 * template and a board. The first test pins down the complete default content and passes it to the
 * normalizer, which ties the defaults to the rules for loading. The second shows which parts come
 * from the template and which single setting the board overrides.
 */
import { expect, test } from 'vitest';
import { replaceClock } from '../../base/clock.ts';
import { aProject, aScreen } from '../../testing/records.ts';
import { newProject } from './new-project.ts';
import { normalizeProject } from './normalize-project.ts';
import { createDefaultSystemSettings } from './system-settings.ts';

const choices = { name: 'my-ui_2', createdWithVersion: '1.4.0' };

test('a project without further choices is written with one empty screen and nothing besides', () => {
  // Months count from 0 in Date.UTC, so this is 2 January. The real clock is back before the first
  // expectation, so a failing one can't leave the fixed time to later tests.
  const resumeClock = replaceClock(() => Date.UTC(2027, 0, 2));
  const project = newProject(choices);
  resumeClock();
  // The trip through JSON drops keys that are undefined, such as board and timers, which leaves
  // what a file would hold.
  expect(JSON.parse(JSON.stringify(project))).toEqual({
    version: '1.0.0',
    lvglVersion: 'v8.3.11',
    projectInfo: {
      name: 'my-ui_2',
      createdAt: '2027-01-02T00:00:00.000Z',
      modifiedAt: '2027-01-02T00:00:00.000Z',
      createdWithVersion: '1.4.0',
    },
    display: { width: 320, height: 240, colorDepth: 16 },
    screens: [{ id: 'screen', name: 'screen', backgroundOpacity: 0, widgets: [] }],
    assets: { fonts: [], images: [], videos: [] },
    settings: { theme: 'default', defaultFont: '', useMultiLanguage: true },
    i18n: {
      languages: [{ code: 'en', displayName: 'English' }],
      fallbackLanguage: 'en',
      entries: [],
    },
    systemSettings: {
      project: { colorDepth: 16, showKeyboard: true },
      ide: { defaultFont: 'preset:NotoSansCJKsc-Regular.otf' },
      lvgl: {
        refreshPeriodMs: 30,
        perfMonitor: false,
        memMonitor: false,
        memSizeKb: 256,
        imgCacheSize: 0,
      },
    },
  });
  // A fresh project must already satisfy the normalizer, otherwise it would be reported as
  // repaired when it is first loaded.
  expect(normalizeProject(project)).toEqual({ ok: true, project, repairs: [] });
});

test('a template gives its design, the board the size of the heap', () => {
  // The depth of 32 differs from the default of 16, so the result shows that the system settings
  // were taken over and not made anew.
  const template = aProject({
    screens: [aScreen({ name: 'main' })],
    systemSettings: createDefaultSystemSettings(32),
    typographyGroups: ['Headings'],
    components: [{ id: 'card', name: 'Card', w: 9, h: 9, widgets: [] }],
    timers: [{ id: 't', varName: 'clock', periodMs: 9, autoStart: true, actions: [] }],
    macros: [{ name: 'LIMIT', value: '9', kind: 'user' }],
    storageMedia: [{ id: 'sd', name: 'Card', letter: 'S', rootDir: '' }],
    mcpTheme: { base: 'dark' },
  });
  const board = { id: 'b1', deviceId: 'STM32H750', deviceName: 'Demo board' };
  // 384 replaces memSizeKb alone; refreshPeriodMs keeps the template's 30.
  const project = newProject({ ...choices, template, board, boardMemSizeKb: 384 });
  expect(project).toMatchObject({
    board,
    screens: template.screens,
    typographyGroups: ['Headings'],
    components: template.components,
    timers: template.timers,
    macros: template.macros,
    storageMedia: template.storageMedia,
    mcpTheme: template.mcpTheme,
    systemSettings: { project: { colorDepth: 32 }, lvgl: { memSizeKb: 384, refreshPeriodMs: 30 } },
  });
});
