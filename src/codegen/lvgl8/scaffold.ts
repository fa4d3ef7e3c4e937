/*
 * Builds the files of a new LVGL 8 project by handing makeScaffold the target, the simulator
 * builders and a list of file makers. The options of the caller pass through unchanged.
 */
import { orvLangFiles } from '../core/languages/orv_lang.ts';
import type { LvglProfile } from '../core/lvgl-profile.ts';
import { fontListFiles, uiUtilFiles } from '../core/project/fixed-files.ts';
import { newProjectLvConfOptions } from '../core/project/lv-conf-options.ts';
import { lvConfFile } from '../core/project/lv_conf.ts';
import { themeFiles } from '../core/project/theme.ts';
import { uiConfigFile } from '../core/project/ui_config.ts';
import { makeScaffold } from '../core/scaffold/make-scaffold.ts';
import { collectLvConfSettings } from './lv-conf-settings.ts';
import uiUtilC from './project/ui_util.c.hbs?raw';
import { buildSimulatorCMake, buildSimulatorMainC } from './simulator/simulator-files.ts';
import { lvgl8Target } from './target.ts';

/**
 * The configuration shares collectLvConfSettings with the profile, but newProjectLvConfOptions
 * supplies the options. A new setting in the collector therefore reaches new projects too.
 */
export const buildScaffold: LvglProfile['buildScaffold'] = (options) =>
  makeScaffold(options, {
    target: lvgl8Target,
    buildSimulatorMainC,
    buildSimulatorCMake,
    generatedFiles: [
      uiUtilFiles(uiUtilC),
      uiConfigFile,
      orvLangFiles,
      fontListFiles,
      themeFiles('extension point'),
      lvConfFile(collectLvConfSettings, newProjectLvConfOptions),
    ],
  });
