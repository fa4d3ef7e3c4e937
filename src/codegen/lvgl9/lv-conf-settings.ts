import { isPresetFont } from '../../model/typographies/preset-fonts.ts';
import type { LvConfOptions } from '../core/project/lv-conf-options.ts';
import {
  builtinFontSettings,
  type LvConfSetting,
  memorySettings,
  moduleSettings,
  valueSettings,
  writingSettings,
} from '../core/project/lv-conf-settings.ts';

export function collectLvConfSettings(options: LvConfOptions): LvConfSetting[] {
  const {
    perfMonitor = false,
    memMonitor = false,
    refreshPeriodMs,
  } = options.systemSettings?.lvgl ?? {};
  return [
    { name: 'LV_USE_FREETYPE', value: '0', note: 'generated projects carry no FreeType' },
    ...colorSettings(options.colorDepth),
    ...valueSettings([
      ['LV_USE_SYSMON', perfMonitor || memMonitor, 'required by the performance / memory monitors'],
      ['LV_USE_PERF_MONITOR', perfMonitor, 'project system setting'],
      ['LV_USE_MEM_MONITOR', memMonitor, 'project system setting'],
    ]),
    ...moduleSettings([
      ['LV_USE_GIF', options.usesGif, 'the project uses an lv_gif widget'],
      ['LV_USE_QRCODE', options.usesQrcode, 'the project uses an lv_qrcode widget'],
      ['LV_USE_BARCODE', options.usesBarcode, 'the project uses an lv_barcode widget'],
      ['LV_USE_IME_PINYIN', options.usesImePinyin, 'a keyboard uses the pinyin IME'],
      ['LV_USE_RLE', options.usesRle, 'an image uses RLE compression'],
    ]),
    {
      name: 'LV_BIN_DECODER_RAM_LOAD',
      value: options.usesRle ? '1' : '0',
      note: 'compressed images are decoded into RAM',
    },
    ...moduleSettings([
      ['LV_USE_LODEPNG', options.usesPng, 'an image is stored as a PNG file'],
      ['LV_USE_TINY_TTF', options.usesTinyTtf, 'a typography uses vector rendering'],
    ]),
    {
      name: 'LV_USE_ASSERT_MALLOC',
      value: '1',
      note: 'simulator: report LVGL heap exhaustion instead of crashing on NULL',
    },
    ...moduleSettings([
      ['LV_USE_BMP', options.usesBmp, 'an image is stored as a BMP file'],
      ['LV_USE_TJPGD', options.usesJpg, 'an image is stored as a JPG file'],
      [
        'LV_TINY_TTF_FILE_SUPPORT',
        options.tinyTtfFileSupport,
        'a typography reads its TTF from a file',
      ],
    ]),
    ...gifSettings(options),
    ...memorySettings(options),
    ...valueSettings([['LV_DEF_REFR_PERIOD', refreshPeriodMs, '[ms] project system setting']]),
    ...writingSettings(options),
    ...fontSettings(options),
  ];
}

/**
 * The format is what later releases of LVGL 9 read. Those before them take it from the depth, as
 * long as their template has one.
 */
function colorSettings(colorDepth: number): LvConfSetting[] {
  const note = 'project display setting';
  return [
    { name: 'LV_COLOR_DEPTH', value: String(colorDepth), note, isOnlyReplaced: true },
    { name: 'LV_COLOR_FORMAT_DEFAULT', value: colorFormats.get(colorDepth) ?? xrgb8888, note },
  ];
}

const xrgb8888 = 'LV_COLOR_FORMAT_XRGB8888';

const colorFormats: ReadonlyMap<number, string> = new Map([
  [1, 'LV_COLOR_FORMAT_I1'],
  [8, 'LV_COLOR_FORMAT_L8'],
  [16, 'LV_COLOR_FORMAT_RGB565'],
  [24, 'LV_COLOR_FORMAT_RGB888'],
  [32, xrgb8888],
]);

/**
 * LVGL plays no GIF that is wider than it is told. Up to the width of the display the value stays
 * the same, as LVGL is compiled anew for each.
 */
function gifSettings({ widestGif = 0, displayWidth }: LvConfOptions): LvConfSetting[] {
  if (widestGif <= 480) return [];
  const value = String(Math.max(widestGif, displayWidth));
  return [{ name: 'LV_GIF_MAX_WIDTH', value, note: 'the project has a GIF of more than 480 px' }];
}

function fontSettings(options: LvConfOptions): LvConfSetting[] {
  const { defaultFontCName: converted, hasLargeFont, usedFontSizes } = options;
  const defaultSize = converted ? undefined : defaultMontserratSize(options);
  const note = 'project default font';
  // LVGL doesn't do without size 14.
  const used = [14, ...usedFontSizes, ...(defaultSize ? [defaultSize] : [])];
  return [
    ...(converted
      ? [
          {
            name: 'LV_USE_CUSTOM_FONT_DEFAULT',
            value: '1',
            note: 'project default font is a generated C font',
          },
          { name: 'LV_FONT_CUSTOM_DECLARE', value: `LV_FONT_DECLARE(${converted})`, note },
          // The template's own line only counts without such a font.
          { name: 'LV_FONT_DEFAULT', value: `&${converted}`, note, isAppended: true },
        ]
      : []),
    ...(defaultSize
      ? [{ name: 'LV_FONT_DEFAULT', value: `LV_FONT_DEFAULT_MONTSERRAT_${defaultSize}`, note }]
      : []),
    ...(hasLargeFont
      ? [{ name: 'LV_FONT_FMT_TXT_LARGE', value: '1', note: 'a font has more than 1 MB of pixels' }]
      : []),
    ...builtinFontSettings(used.map((size) => `montserrat_${size}`)),
  ];
}

function defaultMontserratSize({ systemSettings }: LvConfOptions): number | undefined {
  const font = systemSettings?.ide.defaultFont ?? '';
  const size = Number(/^montserrat_(\d+)$/.exec(font)?.[1]);
  return size && !isPresetFont(font) ? size : undefined;
}
