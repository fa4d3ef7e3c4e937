import { expect, test } from 'vitest';
import { createDefaultSystemSettings } from '../../model/project/system-settings.ts';
import { buildInputs } from '../../testing/generated-code.ts';
import { aProject } from '../../testing/records.ts';
import { buildAllFiles } from '../build-all-files.ts';
import { noImages } from '../core/build-context.ts';
import { gifKey, gifVariantText } from '../core/images/gif-names.ts';
import { buildLvConfCustom } from '../core/project/lv_conf.ts';
import type { LvConfOptions } from '../core/project/lv-conf-options.ts';
import { collectLvConfSettings } from './lv-conf-settings.ts';

const options: LvConfOptions = {
  colorDepth: 24,
  displayWidth: 800,
  usedFontSizes: [],
  usesGradientDither: false,
  usesErrorDiffusionDither: false,
  usesLayer: false,
};

/** The defines of a configuration, without their notes. */
const definesOf = (template: string, changed: Partial<LvConfOptions> = {}) =>
  buildLvConfCustom(template, collectLvConfSettings({ ...options, ...changed }))
    .split('\n')
    .filter((line) => line.includes('#define'))
    .map((line) => line.replace(/ *\/\*.*/, '').replace('#define ', ''));

test('the colour depth is set in both ways as long as LVGL reads the older one', () => {
  const format = 'LV_COLOR_FORMAT_DEFAULT LV_COLOR_FORMAT_RGB888';
  const withDepth = definesOf('#define LV_COLOR_DEPTH 16\n#endif');
  expect(withDepth[0]).toBe('LV_COLOR_DEPTH 24');
  expect(withDepth).toContain(format);
  expect(definesOf('')).toContain('LV_COLOR_DEPTH 24');
  const later = definesOf('#endif');
  expect(later.join()).not.toContain('LV_COLOR_DEPTH');
  expect(later).toContain(format);
});

test('a generated default font stands behind the one that LVGL would take', () => {
  const defines = definesOf('#define LV_FONT_DEFAULT LV_FONT_DEFAULT_MONTSERRAT_14\n#endif', {
    defaultFontCName: 'font_mine',
  });
  expect(defines.filter((line) => line.startsWith('LV_FONT_DEFAULT'))).toEqual([
    'LV_FONT_DEFAULT LV_FONT_DEFAULT_MONTSERRAT_14',
    'LV_FONT_DEFAULT &font_mine',
  ]);
  expect(defines).toContain('LV_USE_CUSTOM_FONT_DEFAULT 1');
});

test('one monitor is enough to ask for what both need', () => {
  const systemSettings = createDefaultSystemSettings();
  const lvgl = { ...systemSettings.lvgl, perfMonitor: false, memMonitor: true };
  const defines = definesOf('', { systemSettings: { ...systemSettings, lvgl } });
  const monitors = defines.filter((line) => /SYSMON|MONITOR/.test(line));
  expect(monitors).toEqual(['LV_USE_SYSMON 1', 'LV_USE_PERF_MONITOR 0', 'LV_USE_MEM_MONITOR 1']);
});

test('LVGL is told of animations that are wider than it would play', () => {
  const widthFor = (width: number) => {
    const gif = gifVariantText({ name: 'gif_flag', width, height: 10 });
    const images = { ...noImages, imageNameByPath: new Map([[gifKey('flag.gif'), gif]]) };
    const project = aProject({ lvglVersion: 'v9.6.0' });
    const [lvConf] = buildAllFiles(buildInputs(project, { images }));
    return /LV_GIF_MAX_WIDTH (\d+)/.exec(lvConf?.content ?? '')?.[1];
  };
  expect([480, 481].map(widthFor)).toEqual([undefined, '481']);
});
