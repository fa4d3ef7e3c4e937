/*
 * Checks the text of the generated LVGL 8 configuration, from a project through aBuild and
 * lvConfFile to single lines. One test pins where a setting lands in a template, the other which
 * settings a design brings along. The second compares with the file of a plain project, so its
 * expectations name only differences.
 */
import { expect, test } from 'vitest';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { createDefaultSystemSettings } from '../../model/project/system-settings.ts';
import { aBuild } from '../../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { type BuildInputs, noFonts, noImages } from '../core/build-context.ts';
import { lvConfFile } from '../core/project/lv_conf.ts';
import { collectLvConfSettings } from './lv-conf-settings.ts';

/**
 * The maker returns a list, of which the first file counts. Without a file the result is an empty
 * list, so the comparison fails and not the access.
 */
function lvConfLines(project: ProjectDocument, inputs?: Partial<BuildInputs>): string[] {
  const [file] = lvConfFile(collectLvConfSettings)(aBuild(project, inputs));
  return file?.content.split('\n') ?? [];
}

test('options are set where the template defines them, and the others at its end', () => {
  // The template gathers the awkward cases: a switched-off block, an option inside a nested #if, a
  // name that begins with that of another option, a space after the hash, and a define without a
  // value.
  const lvConfTemplate = `/* clang-format off */
#if 0 /*Set it to "1" to enable content*/
#define LV_COLOR_DEPTH 16
#if LV_MEM_CUSTOM == 0
    #define LV_MEM_SIZE (48U * 1024U)          /*[bytes]*/
#endif
#define LV_USE_GIF_CACHE 7
#  define LV_USE_GIF 1 /*GIF decoder library*/
#define LV_FONT_CUSTOM_DECLARE
#endif /*LV_CONF_H*/

#endif /*End of "Content enable"*/
`;
  const project = aProject({ systemSettings: createDefaultSystemSettings() });
  const fonts = { ...noFonts, defaultFontCName: 'font_noto_14' };
  const lines = lvConfLines(project, { lvConfTemplate, fonts });
  // The first 22 lines reach from the top to the first two appended settings, the last 5 from the
  // last font to the end. What lies between may change without breaking this test. The appended
  // options must stand before the closing #endif lines, inside the enabled block.
  expect([...lines.slice(0, 22), ...lines.slice(-5)]).toEqual([
    '/* clang-format off */',
    '#if 1 /*Set it to "1" to enable content*/',
    '#define LV_COLOR_DEPTH 16',
    '#if LV_MEM_CUSTOM == 0',
    '    #if defined(_WIN64) /* 64-bit PC simulator / preview: pointers are twice as wide as on the MCU */',
    '        #define LV_MEM_SIZE (2U * 256U * 1024U)',
    '    #else',
    '        #define LV_MEM_SIZE (256U * 1024U)           /* [bytes] project system setting */',
    '    #endif',
    '#endif',
    '#define LV_USE_GIF_CACHE 7',
    '#define LV_USE_GIF 0                                 /* enabled only when the project uses an lv_gif widget */',
    '#define LV_FONT_CUSTOM_DECLARE LV_FONT_DECLARE(font_noto_14) /* project default font */',
    '',
    '/*====================',
    ' * PROJECT SETTINGS',
    ' *',
    ' * Options that the official LVGL template does not define.',
    ' *====================*/',
    '',
    '#define LV_USE_PERF_MONITOR 0                        /* project system setting */',
    '#define LV_USE_MEM_MONITOR 0                         /* project system setting */',
    '#define LV_FONT_MONTSERRAT_48 0',
    '#endif /*LV_CONF_H*/',
    '',
    '#endif /*End of "Content enable"*/',
    '',
  ]);
});

const style = (property: string, value: string | number, part = 'main') => ({
  property,
  value,
  part,
  state: 'default',
});

test('a design asks LVGL for what it uses, and for nothing else', () => {
  const settings = createDefaultSystemSettings();
  const withFont = (defaultFont: string) =>
    aProject({ systemSettings: { ...settings, ide: { defaultFont } } });
  // The baseline has a preset font as its default, so a built-in font in the results below comes
  // from the design under test.
  const plain = withFont('preset:NotoSansCJKsc-Regular.otf');
  // The widget lies inside an lv_obj, so the search for used features has to go down into
  // children.
  const withWidget = (...widget: Parameters<typeof aWidget>) => ({
    ...plain,
    screens: [aScreen({ widgets: [aWidget('lv_obj', { children: [aWidget(...widget)] })] })],
  });
  const newLines = (project: ProjectDocument, inputs?: Partial<BuildInputs>) => {
    const plainLines = lvConfLines(plain);
    return lvConfLines(project, inputs)
      .filter((line) => !plainLines.includes(line))
      .map((line) => line.replace(/#define LV_|\s*\/\*.*/g, ''));
  };

  expect(newLines(withFont('montserrat_18'))).toEqual([
    'FONT_DEFAULT &lv_font_montserrat_18',
    'FONT_MONTSERRAT_18 1',
  ]);
  expect(newLines(withWidget('lv_label', { properties: { font_size: 20 } }))).toEqual([
    'FONT_MONTSERRAT_20 1',
  ]);
  // The text shape names no font size, and 16 is expected for it.
  const canvasShapes = [{ id: 't', type: 'TEXT', x: 0, y: 0 } as const];
  expect(newLines(withWidget('lv_canvas', { canvasShapes }))).toEqual(['FONT_MONTSERRAT_16 1']);
  // Only size 24 may ask for a built-in font: on the main part the typography takes the place of
  // size 20, while the items part has no typography.
  const styleChanges = [
    style('font_size', 20),
    style('text_font', 'typo:Title'),
    style('font_size', 24, 'items'),
    style('bg_dither_mode', 'ERR_DIFF'),
    style('transform_angle', 100),
  ];
  const actions = [{ id: 'a', type: 'set-style', styleChanges } as const];
  const timers = [{ id: 't', varName: 't', periodMs: 1, autoStart: true, actions }];
  const styled = ['DITHER_GRADIENT 1', 'DITHER_ERROR_DIFFUSION 1', 'COLOR_SCREEN_TRANSP 1'];
  expect(newLines(withWidget('lv_btn', { styleChanges }))).toEqual([
    ...styled,
    'FONT_MONTSERRAT_24 1',
  ]);
  // Changes made by the action of a timer need the same options as those made by an action or
  // style of a widget.
  expect(newLines({ ...plain, timers })).toEqual([...styled, 'FONT_MONTSERRAT_24 1']);
  expect(newLines(plain, { images: { ...noImages, usesFileJpg: true } })).toEqual(['USE_SJPG 1']);
});
