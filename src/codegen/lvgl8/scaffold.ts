import { orvLangFiles } from '../core/languages/orv_lang.ts';
import type { LvglProfile } from '../core/lvgl-profile.ts';
import { newProjectLvConfOptions } from '../core/project/lv-conf-options.ts';
import { lvConfFile } from '../core/project/lv_conf.ts';
import { themeFiles } from '../core/project/theme.ts';
import { uiConfigFile } from '../core/project/ui_config.ts';
import { makeScaffold } from '../core/scaffold/make-scaffold.ts';
import { fontListFiles, uiUtilFiles } from './fixed-files.ts';
import { collectLvConfSettings } from './lv-conf-settings.ts';
import simulatorCMake from './simulator/CMakeLists.txt.hbs?raw';
import { buildSimulatorMainC } from './simulator-main.ts';
import { lvgl8Target } from './target.ts';

export const buildScaffold: LvglProfile['buildScaffold'] = (options) =>
  makeScaffold(options, {
    target: lvgl8Target,
    buildSimulatorMainC,
    simulatorCMake,
    generatedFiles: [
      uiUtilFiles,
      uiConfigFile,
      orvLangFiles,
      fontListFiles,
      themeFiles('extension point'),
      lvConfFile(collectLvConfSettings, newProjectLvConfOptions),
    ],
  });
