/*
 * Checks the C that the widget templates generate against real LVGL sources and a real compiler,
 * which is why both tests go through testWithGcc. The first builds the sample project for v9.6.0
 * and looks in its code for names that LVGL defines in its api_map headers. The second puts one of
 * each widget type on five screens, each with its own out-of-range number, and compiles the whole
 * project.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import type { EventBinding } from '../model/events/event-binding.ts';
import { lvglVersions } from '../model/lvgl/versions.ts';
import { getWidgetRegistry } from '../model/widgets/widget-catalogue.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { lvglSourceDir } from '../platform/folders/lvgl-folders.ts';
import { compilerMessages, testWithGcc } from '../testing/compile-c.ts';
import { buildInputs } from '../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { sampleProject } from '../testing/sample-project.ts';
import { buildAllFiles } from './build-all-files.ts';

testWithGcc('code for LVGL 9 has none of the names that are only kept for older code', () => {
  const lvglDir = lvglSourceDir(createFolders(process.env, process.cwd()), 'v9.6.0');
  const apiMaps = join(lvglDir, 'include/lvgl/api_map');
  // The pattern wants white space after the name, so "#define OLD new" is collected and a macro
  // with parameters, "#define OLD(x)", is not.
  const olderNames = readdirSync(apiMaps).flatMap((file) =>
    [...readFileSync(join(apiMaps, file), 'utf8').matchAll(/^#define\s+(\w+)\s/gm)].map(
      ([, name = '']) => name,
    ),
  );
  const files = buildAllFiles(buildInputs(sampleProject('v9.6.0')));
  // Comments are cut out first, since an older name in one does no harm. [^] also matches line
  // breaks, so comments of several lines go too.
  const code = files.map(({ content }) => content.replace(/\/\*[^]*?\*\//g, '')).join('\n');
  const used = new Set(code.match(/\w+/g));
  expect(olderNames.filter((name) => used.has(name))).toEqual([]);
});

testWithGcc('whatever stands in a damaged file, its code compiles without a warning', () => {
  const types = lvglVersions.flatMap(({ id }) => getWidgetRegistry(id).getAllWidgets());
  // Most types occur in several LVGL versions. The map keeps one definition for each type, the one
  // of the last version that has it.
  const defs = [...new Map(types.map((def) => [def.type, def])).values()];
  // 1e21 is where JavaScript starts to print numbers with an exponent, 2 ** 32 no longer fits in
  // 32 bits, -40,000 is below the 16-bit range, and 0.5 is no integer.
  const screens = [1e21, -1e21, 2 ** 32, -40_000, 0.5].map((value, index) => {
    const change = (property: string) => ({ property, part: 'main', state: 'default', value });
    const widgets = defs.map(({ type, props }) => {
      const numbers = props.filter((prop) => prop.type === 'INT').map(({ key }) => [key, value]);
      const id = `${type}_${index}`;
      const size = { w: value, h: value };
      const styleChanges = ['glow', 'pad_top', 'anim_time', 'transition', 'align'].map(change);
      const properties = { radius: value, ...Object.fromEntries(numbers) };
      return aWidget(type, { id, ...size, properties, styleChanges, events: [clicked(value)] });
    });
    const name = `s${index}`;
    return aScreen({ id: name, name, widgets, backgroundGradDir: 'UP', flags: ['glowing'] });
  });
  // NULL is a name that C headers define already, and the value ends in a NUL character.
  const macros = ['x', 'NULL'].map((name) => ({ name, value: '1\0', kind: 'user' }) as const);
  expect(compilerMessages(aProject({ screens, macros }))).toBe('');
});

const clicked = (value: number): EventBinding => ({
  id: 'clicked',
  code: 'LV_EVENT_CLICKED',
  buttonIndex: value,
  actions: [
    {
      id: 'set',
      type: 'set-style',
      generalChanges: [
        { property: 'add_flag', value: 'glowing' },
        { property: 'add_state', value: 'asleep' },
        { property: 'width', value },
      ],
    },
  ],
});
