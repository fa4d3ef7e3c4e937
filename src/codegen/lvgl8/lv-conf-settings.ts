/*
 * Turns what is known of a project into the list of options for its LVGL 8 configuration. Plain
 * values come first, then memory, modules switched by use, writing and fonts. The shared helpers
 * shape most entries, while the choice of the default font is made here. The result is only data:
 * lvConfFile, which receives the collector, puts it into the file.
 */
import { toCIdentifier } from '../../model/naming/c-identifier.ts';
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
  // A project without system settings leaves these four undefined, and they reach valueSettings
  // that way.
  const { perfMonitor, memMonitor, imgCacheSize, refreshPeriodMs } =
    options.systemSettings?.lvgl ?? {};
  return [
    ...valueSettings([
      ['LV_COLOR_DEPTH', options.colorDepth, 'project display setting'],
      ['LV_USE_PERF_MONITOR', perfMonitor, 'project system setting'],
      ['LV_USE_MEM_MONITOR', memMonitor, 'project system setting'],
      ['LV_IMG_CACHE_DEF_SIZE', imgCacheSize, 'project system setting'],
      ['LV_DISP_DEF_REFR_PERIOD', refreshPeriodMs, '[ms] project system setting'],
      ['LV_IME_PINYIN_USE_K9_MODE', 0, 'LVGL writes past its arrays in this mode'],
    ]),
    ...memorySettings(options),
    ...moduleSettings([
      ['LV_DITHER_GRADIENT', options.usesGradientDither, 'a gradient uses dithering'],
      [
        'LV_DITHER_ERROR_DIFFUSION',
        options.usesErrorDiffusionDither,
        'a gradient uses error diffusion',
      ],
      ['LV_COLOR_SCREEN_TRANSP', options.usesLayer, 'transform/opa_layered/blend styles are used'],
      ['LV_USE_GIF', options.usesGif, 'the project uses an lv_gif widget'],
      ['LV_USE_QRCODE', options.usesQrcode, 'the project uses an lv_qrcode widget'],
      ['LV_USE_IME_PINYIN', options.usesImePinyin, 'a keyboard uses the pinyin IME'],
      ['LV_USE_PNG', options.usesPng, 'an image is stored as a PNG file'],
      ['LV_USE_BMP', options.usesBmp, 'an image is stored as a BMP file'],
      ['LV_USE_SJPG', options.usesJpg, 'an image is stored as a JPG file'],
      ['LV_USE_TINY_TTF', options.usesTinyTtf, 'a typography uses vector rendering'],
      [
        'LV_TINY_TTF_FILE_SUPPORT',
        options.tinyTtfFileSupport,
        'a typography reads its TTF from a file',
      ],
    ]),
    ...writingSettings(options),
    ...fontSettings(options),
  ];
}

/**
 * A converted font goes before a built-in one. It lies outside LVGL, so it needs a declaration
 * besides its address: `font_noto_14` gives LV_FONT_DECLARE(font_noto_14) and &font_noto_14. With
 * neither font, LV_FONT_DEFAULT is left out.
 */
function fontSettings(options: LvConfOptions): LvConfSetting[] {
  const { defaultFontCName: converted, hasLargeFont, usedFontSizes } = options;
  // Looked up only without a converted font, so LV_FONT_DEFAULT can't be listed twice.
  const builtin = converted ? undefined : defaultBuiltinFont(options);
  const note = 'project default font';
  // LVGL doesn't do without size 14.
  const used = [14, ...usedFontSizes].map((size) => `montserrat_${size}`);
  // The built-in default must be enabled as well as named, so it joins the used sizes:
  // `montserrat_18` and a used size 20 give montserrat_14, montserrat_20 and montserrat_18. A name
  // can occur twice in that list, for instance when 14 is also a used size.
  return [
    ...(converted
      ? [
          { name: 'LV_FONT_CUSTOM_DECLARE', value: `LV_FONT_DECLARE(${converted})`, note },
          { name: 'LV_FONT_DEFAULT', value: `&${converted}`, note },
        ]
      : []),
    ...(builtin ? [{ name: 'LV_FONT_DEFAULT', value: `&lv_font_${builtin}`, note }] : []),
    ...(hasLargeFont
      ? [{ name: 'LV_FONT_FMT_TXT_LARGE', value: '1', note: 'a font has more than 1 MB of pixels' }]
      : []),
    ...builtinFontSettings(builtin ? [...used, builtin] : used),
  ];
}

/**
 * Gives the part of the name after `lv_font_`, such as `unscii_16`. A missing, empty or preset
 * font gives undefined, and then no built-in font is declared the default.
 */
function defaultBuiltinFont({ systemSettings }: LvConfOptions): string | undefined {
  const font = systemSettings?.ide.defaultFont;
  return font && !isPresetFont(font) ? toCIdentifier(font) : undefined;
}
