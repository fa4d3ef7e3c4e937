import { componentFiles } from '../core/components/component-files.ts';
import { textFile } from '../core/templates/generated-files.ts';
import { orvLangFiles } from '../core/languages/orv_lang.ts';
import { lvConfFile } from '../core/project/lv_conf.ts';
import type { FileMaker } from '../core/lvgl-target.ts';
import { eventHookFiles } from '../core/project/event.ts';
import fontListH from '../core/project/font_list.h.hbs?raw';
import { customFiles } from '../core/project/gui_app.ts';
import { screenFiles } from '../core/project/screen-files.ts';
import themeC from '../core/project/theme.c.hbs?raw';
import themeH from '../core/project/theme.h.hbs?raw';
import themeRegistryH from '../core/project/theme_registry.h.hbs?raw';
import { uiConfigFile } from '../core/project/ui_config.ts';
import { uiIdsFile } from '../core/project/ui_ids.ts';
import { uiInitFiles } from '../core/project/ui_init.ts';
import { uiObjectsFile } from '../core/project/ui_objects.ts';
import { uiTypographyFiles } from '../core/project/ui_typography.ts';
import uiUtilH from '../core/project/ui_util.h.hbs?raw';
import { uiTimersFiles } from '../core/timers/ui_timers.ts';
import fontListC from './project/font_list.c.hbs?raw';
import uiUtilC from './project/ui_util.c.hbs?raw';

export const lvgl8Files: readonly FileMaker[] = [
  lvConfFile,
  uiObjectsFile,
  uiIdsFile,
  ({ images }) => images.files,
  uiInitFiles,
  uiTimersFiles,
  () => [textFile('generated/ui_util.h', uiUtilH), textFile('generated/ui_util.c', uiUtilC)],
  uiTypographyFiles,
  uiConfigFile,
  orvLangFiles,
  () => [
    textFile('generated/lang/font_list.h', fontListH),
    textFile('generated/lang/font_list.c', fontListC),
    textFile('generated/theme/theme.h', themeH),
    textFile('generated/theme/theme.c', themeC),
    textFile('generated/theme/theme_registry.h', themeRegistryH, {
      extensionPoints: 'extension points',
    }),
  ],
  eventHookFiles,
  componentFiles,
  screenFiles,
  customFiles,
];
